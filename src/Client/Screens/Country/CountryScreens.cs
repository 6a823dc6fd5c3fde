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
    public void CloseCountryVisitPanel() => CloseScreen<CountryVisitPanel>();

    public void ShowCountryVisitPanel(IGameCountryData country, CountryVisitType type) =>
        Show<CountryVisitPanel>(panel => panel.Init(country, type));

    public void ShowCountryMenuScreen(IGameCountryData country) => Show<CountryMenuScreen>(screen => screen.Init(country));

    public void ShowCountryDiplomacyScreen(IGameCountryData country) => Show<CountryDiplomacyScreen>(screen => screen.Init(country));
}
