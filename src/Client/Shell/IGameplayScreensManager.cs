using Client.Screens.Buildings;
using Client.Screens.Country;
using Game.Influence;
using Game.World.Countries;

namespace Client.Shell;

/// <summary>Opens the screens of a running game.</summary>
public interface IGameplayScreensManager
{
    void CloseCountryVisitPanel();

    void ShowCountryVisitPanel(IGameCountryData country, CountryVisitType type);

    void ShowCountryMenuScreen(IGameCountryData country);

    void ShowCountryInfluenceScreen(IGameCountryData country, SphereOfInfluenceType startSphere);

    void ShowCountryBuildingsScreen(IGameCountryData country, CountryBuildingScreenType startTab);

    void ShowCountryUpgradeArmyScreen(IGameCountryData country);

    void ShowCountryPreWarScreen(IGameCountryData attacker, IGameCountryData defender);
}
