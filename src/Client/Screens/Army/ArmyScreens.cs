using Client.Screens.Army;
using Game.Military.Armies;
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

    public void ShowCountryArmyScreen(IGameCountryData country, string armyKey) =>
        ShowArmies(country, screen => screen.Init(country, armyKey));

    private void ShowArmies(IGameCountryData country, Action<CountryUpgradeArmyScreen> prepare)
    {
        if (_players?.GetMyPlayerData().IsPlayerCountry(country.Key) == true)
            Show(prepare);
    }
}

public partial interface IGameplayPopUpsManager
{
    void ShowArmyUnitSellPopUp(IGameArmyUnitData unit);
}

public sealed partial class GameplayPopUpsManager
{
    public void ShowArmyUnitSellPopUp(IGameArmyUnitData unit) => Show<ArmyUnitSellPopUp>(popUp => popUp.Init(unit));
}
