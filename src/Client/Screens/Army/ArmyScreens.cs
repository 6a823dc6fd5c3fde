using Client.Screens.Army;
using Game.World.Countries;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    /// <summary>Only the player's own countries have such a tab.</summary>
    void ShowCountryUpgradeArmyScreen(IGameCountryData country);
}

public sealed partial class GameplayScreensManager
{
    public void ShowCountryUpgradeArmyScreen(IGameCountryData country)
    {
        if (_players?.GetMyPlayerData().IsPlayerCountry(country.Key) == true)
            Show<CountryUpgradeArmyScreen>(screen => screen.Init(country));
    }
}
