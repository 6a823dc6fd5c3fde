using Client.Screens.Country;
using Game.World.Countries;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    void CloseCountryVisitPanel();

    void ShowCountryVisitPanel(IGameCountryData country, CountryVisitType type);

    void ShowCountryMenuScreen(IGameCountryData country);

    /// <summary>Opens a country's sheet: a foreign one at the tab that the player last chose abroad, all others at the overview.</summary>
    void ShowCountry(IGameCountryData country);

    void ShowCountryDiplomacyScreen(IGameCountryData country);
}

public sealed partial class GameplayScreensManager
{
    public void CloseCountryVisitPanel() => CloseScreen<CountryVisitPanel>();

    public void ShowCountryVisitPanel(IGameCountryData country, CountryVisitType type) =>
        Show<CountryVisitPanel>(panel => panel.Init(country, type));

    public void ShowCountryMenuScreen(IGameCountryData country) => Show<CountryMenuScreen>(screen => screen.Init(country));

    public void ShowCountry(IGameCountryData country)
    {
        // The first visit lifts the veil, and lessons lead through the overview.
        var isUsual = IsForeign(country) && !_tutorial.IsAnyTutorialActive && _explorations?.IsExploredCountryVisited(country.Key) == true;
        if (isUsual)
            ShowCountryTab(country, _tabAbroad);
        else
            ShowCountryMenuScreen(country);
    }

    public void ShowCountryDiplomacyScreen(IGameCountryData country) => Show<CountryDiplomacyScreen>(screen => screen.Init(country));
}
