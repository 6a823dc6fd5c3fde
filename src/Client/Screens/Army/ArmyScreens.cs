using Game.World.Countries;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    void ShowCountryUpgradeArmyScreen(IGameCountryData country);
}

// Not built yet: nothing opens, and no button leads here.
public sealed partial class GameplayScreensManager
{
    public void ShowCountryUpgradeArmyScreen(IGameCountryData country) { }
}
