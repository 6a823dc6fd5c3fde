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

public sealed partial class GameplayScreensManager
{
    public void CloseCountryVisitPanel() { }

    [ToCome]
    public void ShowCountryVisitPanel(IGameCountryData country, CountryVisitType type) { }

    [ToCome]
    public void ShowCountryMenuScreen(IGameCountryData country) { }

    [ToCome]
    public void ShowCountryDiplomacyScreen(IGameCountryData country) { }
}
