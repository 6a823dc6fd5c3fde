/*
 * Offers one step of faster resource production as a purchase. Look reports whether it can be had,
 * and Buy has the economy charge for it; both work with the same Price. Construct has to supply
 * the four services before either is called.
 */
using Game.Economy.Money;
using Game.Economy.Prices;
using Game.Economy.Resources;
using Game.World.Players;

namespace Client.Widgets;

/// <summary>Lets all resources of the player come faster.</summary>
public sealed class BoostResourceProduction : IPurchase
{
    private IWorldStrategicResourcesManager _resources = null!;
    private IGameplayEconomyManager _economy = null!;
    private IWorldPlayersManager _players = null!;
    private IPriceCalculatorService _prices = null!;

    public void Construct(IWorldStrategicResourcesManager resources, IGameplayEconomyManager economy, IWorldPlayersManager players, IPriceCalculatorService prices)
    {
        _resources = resources;
        _economy = economy;
        _players = players;
        _prices = prices;
    }

    /// <summary>
    /// The price is worked out only while an upgrade is possible.
    /// </summary>
    public PurchaseState Look(int count) =>
        _resources.CanUpgradeResourceProduction() ? PurchaseState.For(Price, _players.GetMyPlayerData(), _economy) : PurchaseState.Highest;

    /// <summary>
    /// The upgrade goes along as a callback, so the economy decides whether it runs.
    /// </summary>
    public void Buy(int count) => _economy.Buy(_players.GetMyPlayerData().Key, Price, _resources.UpgradeResourceProduction);

    private double Price => _prices.GetPriceOf(_players.GetMyPlayerData().BaseCountryKey, _resources.GetUpgradeResourceProductionPrice(), PriceRule.Usual);
}
