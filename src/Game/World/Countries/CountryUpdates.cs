using Foundation.Services;
using Game.Economy.Money;
using Game.Military.Armies;
using Game.World.Buildings;
using Game.World.Players;
using Game.World.Records;

namespace Game.World.Countries;

/// <summary>Passes on what changes a country, or the player who owns it: soldiers, levels of buildings, and money.</summary>
public sealed partial class CountryUpdates : BaseDisposableEventSubscriber, IInitializable
{
    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldArmyManager _armies;
    [Service] private IWorldBuildingsManager _buildings;
    [Service] private IGameplayEconomyManager _economy;

    public void Initialize() => EnsureSubscribed();

    protected override void SubscribeToEvents()
    {
        _armies.OnUpdatedPlayerCountryArmyUnit += TellArmy;
        _buildings.OnUpgradedBuildingInPlayerCountry += TellBuilding;
        _countries.OnUpdatedPlayerCountry += TellPlayer;
        _economy.OnUpdatedPlayerBalance += _players.UpdatePlayerData;
    }

    protected override void UnsubscribeFromEvents()
    {
        _armies.OnUpdatedPlayerCountryArmyUnit -= TellArmy;
        _buildings.OnUpgradedBuildingInPlayerCountry -= TellBuilding;
        _countries.OnUpdatedPlayerCountry -= TellPlayer;
        _economy.OnUpdatedPlayerBalance -= _players.UpdatePlayerData;
    }

    private void TellArmy(PlayerData player, PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData unit) =>
        _countries.UpdateCountry(player, country);

    private void TellBuilding(PlayerData player, PlayerCountryData country, PlayerBuildingData building) =>
        _countries.UpdateCountry(player, country);

    private void TellPlayer(PlayerData player, PlayerCountryData country) => _players.UpdatePlayerData(player);
}
