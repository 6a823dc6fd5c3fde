namespace Game.Exploration;

/// <summary>Explores the world for the player.</summary>
public interface IWorldExploringCountriesManager
{
    void Init();

    int GetAllPlayerCountResearchers();

    /// <summary>Whether the player's researchers are on their way to the country or at work there.</summary>
    bool IsPlayerExploringCountryInProcessing(string countryKey);

    /// <summary>Whether a researcher is free, and the country neither explored nor being explored.</summary>
    bool IsPlayerCanExploringCountry(string countryKey);

    /// <summary>Does nothing when the country can't be explored now.</summary>
    void StartPlayerExploringCountry(string countryKey);

    /// <returns>What an exploration would take and bring. Nobody sets out yet.</returns>
    ExploringCountryData? GenerateExploringCountry(string countryKey);

    /// <summary>Whether the player has seen the country since it was explored. His home he knows.</summary>
    bool IsExploredCountryVisited(string countryKey);

    /// <summary>From now on an explored country counts as visited.</summary>
    void UpdateVisitExploredCountry(string countryKey);

    /// <param name="delay">Seconds from one country to the next.</param>
    Task ExploreAllCountries(float delay);

    /// <inheritdoc cref="ExploreAllCountries"/>
    Task HideAllCountries(float delay);
}
