using Game.Economy.Money;
using Game.Economy.Prices;
using Game.World.Players;

namespace Game.Military.Armies;

/// <summary>Takes back units of the player at this computer, so that a full army has room for better ones.</summary>
public sealed class ArmyUnitsSale
{
    /// <summary>The share of the price that a sale brings back.</summary>
    private const double SellPriceMultiplier = 0.5;

    private IWorldArmyManager _armies = null!;
    private IWorldPlayersManager _players = null!;
    private IGameplayEconomyManager _economy = null!;
    private IPriceCalculatorService _prices = null!;

    public void Construct(IWorldArmyManager armies, IWorldPlayersManager players, IGameplayEconomyManager economy, IPriceCalculatorService prices) =>
        (_armies, _players, _economy, _prices) = (armies, players, economy, prices);

    /// <summary>Half of the plain price: soldiers are dearer for an empire, and it would earn money with those that it hired while it was small.</summary>
    public double PriceFor(IGameArmyUnitData unit, int count)
    {
        var price = unit.PricePerUnit * count;
        return Math.Floor(Math.Min(price, _prices.GetPriceOf(unit.OwnerCountryKey, price, PriceRule.Units)) * SellPriceMultiplier);
    }

    /// <summary>Pays only for those who are still there: a battle may have been faster.</summary>
    public void Sell(IGameArmyUnitData unit, int count)
    {
        var me = _players.GetMyPlayerData();
        if (!me.IsPlayerCountry(unit.OwnerCountryKey)
            || _armies.GetArmyUnitsFromPlayerCountryArmy(unit.OwnerCountryKey, unit.OwnerArmyKey, unit.Key) is not { } owned
            || Math.Min(count, owned.TotalCount) is not (> 0 and var sold))
            return;

        _economy.AddMoneyToPlayer(me, PriceFor(unit, sold));
        _armies.RemoveArmyUnitsToPlayerCountryArmy(me.Key, unit.OwnerCountryKey, unit.OwnerArmyKey, unit.Key, sold);
    }
}
