namespace Game.Texts;

/// <summary>The texts of countries.</summary>
public interface ICountriesLocalization
{
    string? GetCountryNameLocalization(string countryKey);

    string? GetCountryDescriptionLocalization(string countryKey);
}
