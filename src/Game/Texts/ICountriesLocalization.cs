namespace Game.Texts;

/// <summary>The texts of countries.</summary>
public interface ICountriesLocalization
{
    string? GetCountryNameLocalization(string countryKey);

    string? GetCountryDescriptionLocalization(string countryKey);

    /// <summary>The line that greets whoever has just chosen the country.</summary>
    string? GetCountryWelcomeTitleLocalization(string countryKey);
}
