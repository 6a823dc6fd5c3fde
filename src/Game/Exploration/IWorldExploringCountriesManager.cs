namespace Game.Exploration;

/// <summary>Explores the world for the player.</summary>
public interface IWorldExploringCountriesManager
{
    void Init();

    /// <param name="delay">Seconds from one country to the next.</param>
    Task ExploreAllCountries(float delay);

    /// <inheritdoc cref="ExploreAllCountries"/>
    Task HideAllCountries(float delay);
}
