using Client.Screens.Country;
using Game.World.Countries;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    void CloseCountryVisitPanel();

    void ShowCountryVisitPanel(IGameCountryData country, CountryVisitType type);

    void ShowCountryMenuScreen(IGameCountryData country);

    void ShowCountryDiplomacyScreen(IGameCountryData country);
}

// Not built yet: nothing opens, and no button leads here.
public sealed partial class GameplayScreensManager
{
    public void CloseCountryVisitPanel() { }

    public void ShowCountryVisitPanel(IGameCountryData country, CountryVisitType type) { }

    public void ShowCountryMenuScreen(IGameCountryData country) { }

    public void ShowCountryDiplomacyScreen(IGameCountryData country) { }
}
