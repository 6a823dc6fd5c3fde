using Game.World.Countries;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    void ShowCountryUpgradeArmyScreen(IGameCountryData country);
}

public sealed partial class GameplayScreensManager
{
    [ToCome]
    public void ShowCountryUpgradeArmyScreen(IGameCountryData country) { }
}
