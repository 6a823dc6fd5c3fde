namespace Game.Texts;

/// <summary>The texts of country managers.</summary>
public interface ICountryManagersLocalization
{
    string? GetManagerName(string managerKey);
}
