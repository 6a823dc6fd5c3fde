using Client.Screens.Army;
using Game.World.Countries;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    /// <summary>Only the player's own countries have such a tab.</summary>
    void ShowCountryUpgradeArmyScreen(IGameCountryData country);

    /// <summary>The same, with one of its armies chosen.</summary>
    void ShowCountryArmyScreen(IGameCountryData country, string armyKey);
}

public sealed partial class GameplayScreensManager
{
    public void ShowCountryUpgradeArmyScreen(IGameCountryData country) => ShowArmies(country, screen => screen.Init(country));

    public void ShowCountryArmyScreen(IGameCountryData country, string armyKey) => ShowArmies(country, screen => screen.Init(country, armyKey));

    private void ShowArmies(IGameCountryData country, Action<CountryUpgradeArmyScreen> prepare)
    {
        if (_players?.GetMyPlayerData().IsPlayerCountry(country.Key) == true)
            Show(prepare);
    }
}
