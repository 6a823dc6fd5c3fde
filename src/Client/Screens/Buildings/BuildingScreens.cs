using Client.Screens.Buildings;
using Game.World.Countries;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    void ShowCountryBuildingsScreen(IGameCountryData country, CountryBuildingScreenType targetStartScreen);
}

public sealed partial class GameplayScreensManager
{
    [ToCome]
    public void ShowCountryBuildingsScreen(IGameCountryData country, CountryBuildingScreenType targetStartScreen) { }
}
