using Client.Screens.Army;
using Game.World.Countries;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    void ShowCountryUpgradeArmyScreen(IGameCountryData country);
}

public sealed partial class GameplayScreensManager
{
    public void ShowCountryUpgradeArmyScreen(IGameCountryData country) => Show<CountryUpgradeArmyScreen>(screen => screen.Init(country));
}
