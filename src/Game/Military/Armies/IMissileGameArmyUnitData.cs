/*
 * Adds a stock limit to units of one kind.
 */
namespace Game.Military.Armies;

/// <summary>Missiles in stock.</summary>
public interface IMissileGameArmyUnitData : IGameArmyUnitData
{
    int MaxCount { get; }

    /// <summary>
    /// Room left regardless of money: limit 10, stock 4 gives 6.
    /// </summary>
    int GetMaxCountCanBuyed();
}
