using Game.Economy.Money;
using Game.Economy.Prices;
using Game.Economy.Resources;
using Game.Military.Armies;
using Game.World.Players;

namespace Client.Widgets;

/// <summary>Lets all resources of the player come faster.</summary>
public sealed class BoostResourceProduction : IPurchase
{
    private IWorldStrategicResourcesManager _resources = null!;
    private IGameplayEconomyManager _economy = null!;
    private IWorldPlayersManager _players = null!;
    private ICountryPricesModifierProvider _countryPrices = null!;
    private IWorldArmiesModificatorsProvider _prices = null!;

    public void Construct(
        IWorldStrategicResourcesManager resources,
        IGameplayEconomyManager economy,
        IWorldPlayersManager players,
        ICountryPricesModifierProvider countryPrices,
        IWorldArmiesModificatorsProvider prices)
    {
        _resources = resources;
        _economy = economy;
        _players = players;
        _countryPrices = countryPrices;
        _prices = prices;
    }

    public PurchaseState Look(int count) =>
        _resources.CanUpgradeResourceProduction() ? PurchaseState.For(Price, _players.GetMyPlayerData().Balance) : PurchaseState.Highest;

    public void Buy(int count) => _economy.Buy(_players.GetMyPlayerData().Key, Price, _resources.UpgradeResourceProduction);

    private float Price
    {
        get
        {
            var me = _players.GetMyPlayerData();
            var price = _resources.GetUpgradeResourceProductionPrice();
            return _prices.GetBuyPriceModifiers(me.Key, price, isColonizedCountry: false, me.BaseCountryKey).Value
                * _countryPrices.GetCountryUpgradePriceModifierBasedOnBaseIncome(me.BaseCountryKey);
        }
    }
}
