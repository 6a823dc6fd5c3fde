namespace Game.Exploration;

/// <summary>Explores the world for the player.</summary>
public interface IWorldExploringCountriesManager
{
    void Init();

    int GetAllPlayerCountResearchers();

    /// <summary>Whether the player's researchers are on their way to the country or at work there.</summary>
    bool IsPlayerExploringCountryInProcessing(string countryKey);

    /// <param name="delay">Seconds from one country to the next.</param>
    Task ExploreAllCountries(float delay);

    /// <inheritdoc cref="ExploreAllCountries"/>
    Task HideAllCountries(float delay);
}
