using Client.Screens.Buildings;
using Game.World.Countries;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    void ShowCountryBuildingsScreen(IGameCountryData country, CountryBuildingScreenType targetStartScreen);
}

// Not built yet: nothing opens, and no button leads here.
public sealed partial class GameplayScreensManager
{
    public void ShowCountryBuildingsScreen(IGameCountryData country, CountryBuildingScreenType targetStartScreen) { }
}
