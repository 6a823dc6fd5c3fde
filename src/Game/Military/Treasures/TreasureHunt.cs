using System.Numerics;
using Game.Military.Units;
using Game.World.Records;

namespace Game.Military.Treasures;

/// <summary>Submarines that fetch one treasure after the other, until they are sent elsewhere or none is left.</summary>
public interface ITreasureHunt
{
    /// <returns>False, and the submarine does what it did before, when no way leads there.</returns>
    bool Begin(PlayerWorldArmyUnitData submarine, TreasureItem treasure);

    void Tick();
}

/// <inheritdoc cref="ITreasureHunt"/>
public sealed class TreasureHunt : ITreasureHunt
{
    private readonly List<(PlayerWorldArmyUnitData Submarine, TreasureItem Treasure)> _hunters = [];

    private IOceanLootSpawnerHandler _treasures = null!;
    private ISubmarineLootService _loot = null!;
    private IWorldUnitsMovementManager _movement = null!;

    public void Construct(IOceanLootSpawnerHandler treasures, ISubmarineLootService loot, IWorldUnitsMovementManager movement) =>
        (_treasures, _loot, _movement) = (treasures, loot, movement);

    public bool Begin(PlayerWorldArmyUnitData submarine, TreasureItem treasure)
    {
        if (!_movement.MoveTo(submarine, treasure.WorldPoint))
            return false;

        _hunters.RemoveAll(hunter => hunter.Submarine == submarine);
        _hunters.Add((submarine, treasure));
        return true;
    }

    public void Tick()
    {
        for (var i = _hunters.Count - 1; i >= 0; i--)
        {
            var (submarine, treasure) = _hunters[i];
            var isUnderWay = submarine.MoveTarget.GetVector2() == treasure.WorldPoint;
            var hasArrived = submarine.MoveTarget == default && treasure.IsSubmarineNear;
            if (isUnderWay && !treasure.IsSubmarineNear && _treasures.ActiveTreasures.Contains(treasure))
                continue;

            _hunters.RemoveAt(i);
            if (!isUnderWay && !hasArrived)
                continue;

            _loot.FetchTreasure(treasure);
            GoOn(submarine);
        }
    }

    private void GoOn(PlayerWorldArmyUnitData submarine)
    {
        var place = submarine.CurrentWorldMap2DPosition.GetVector2();
        foreach (var next in _treasures.ActiveTreasures
            .Where(treasure => !_hunters.Exists(hunter => hunter.Treasure == treasure))
            .OrderBy(treasure => Vector2.Distance(place, treasure.WorldPoint)))
            if (Begin(submarine, next))
                return;
    }
}
