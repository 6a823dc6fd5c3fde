using System.Numerics;
using Foundation.Services;
using Foundation.Values;
using Game.Military.Armies;
using Game.World.Countries;
using Game.World.Records;

namespace Game.Military.Units;

/// <summary>Moves submarines. Their records always hold their place and their target.</summary>
public interface IWorldUnitsMovementManager
{
    event Action<PlayerWorldArmyUnitData>? OnUnitMoveStatred;

    /// <summary>It has done a step of its way. Its record follows it more closely.</summary>
    event Action<PlayerWorldArmyUnitData>? OnUnitMoveUpdated;

    /// <summary>It has arrived, or was stopped.</summary>
    event Action<PlayerWorldArmyUnitData>? OnUnitMoveEnded;

    /// <summary>Rocket systems and air defences stay where they were built.</summary>
    bool IsCanMoving(PlayerWorldArmyUnitData unit);

    /// <summary>Holds a ship where it is, or lets it go again. A new world holds none.</summary>
    void SetCanMovingState(PlayerWorldArmyUnitData unit, bool state);

    /// <returns>False without a way there. Then it continues as before.</returns>
    bool MoveTo(PlayerWorldArmyUnitData unit, Vector2 target);

    void StopMove(PlayerWorldArmyUnitData unit);

    /// <summary>The rest of its way, from where it is to where it goes; empty for a unit that rests.</summary>
    IReadOnlyList<Vector2> GetCurrentFullMoveRoute(PlayerWorldArmyUnitData unit);

    /// <param name="seconds">Of game time.</param>
    void Tick(float seconds);
}

/// <inheritdoc cref="IWorldUnitsMovementManager"/>
public sealed partial class WorldUnitsMovementManager : BaseDisposableEventSubscriber, IWorldUnitsMovementManager, IInitializable
{
    private readonly Dictionary<PlayerWorldArmyUnitData, MapMover> _movers = [];
    private readonly List<(PlayerWorldArmyUnitData Unit, MapMover Mover)> _moving = [];
    private readonly HashSet<PlayerWorldArmyUnitData> _held = [];

    [Service] private IWorldMapUnitsManager _units;
    [Service] private IWorldArmiesAdvencedParametersProvider _parameters;
    [Service] private IWorldMapManager _map;

    public event Action<PlayerWorldArmyUnitData>? OnUnitMoveStatred;
    public event Action<PlayerWorldArmyUnitData>? OnUnitMoveUpdated;
    public event Action<PlayerWorldArmyUnitData>? OnUnitMoveEnded;

    public void Initialize() => EnsureSubscribed();

    public bool IsCanMoving(PlayerWorldArmyUnitData unit) => SpeedOf(unit) > 0;

    public void SetCanMovingState(PlayerWorldArmyUnitData unit, bool state)
    {
        if (state)
        {
            _held.Remove(unit);
            return;
        }

        _held.Add(unit);
        StopMove(unit);
    }

    public bool MoveTo(PlayerWorldArmyUnitData unit, Vector2 target)
    {
        if (SpeedOf(unit) is not (> 0 and var speed))
            return false;

        var mover = new MapMover(_map.WorldMap) { Position = unit.CurrentWorldMap2DPosition.GetVector2(), Terrain = MapTerrain.Water };
        if (mover.FindRoute(target) is not { Count: > 1 } route)
            return false;

        StopMove(unit);
        mover.OnStep += () => OnUnitMoveUpdated.Tell(unit);
        mover.OnMoveEnded += () => StopMove(unit);
        mover.Move(route, 1 / speed);
        unit.MoveTarget = new Vector2Simplified(target);
        _movers[unit] = mover;
        OnUnitMoveStatred.Tell(unit);
        return true;
    }

    public void StopMove(PlayerWorldArmyUnitData unit)
    {
        if (!_movers.Remove(unit, out var mover))
            return;

        unit.CurrentWorldMap2DPosition = new Vector2Simplified(mover.Position);
        unit.MoveTarget = default;
        mover.Stop();
        OnUnitMoveEnded.Tell(unit);
    }

    public IReadOnlyList<Vector2> GetCurrentFullMoveRoute(PlayerWorldArmyUnitData unit) =>
        _movers.TryGetValue(unit, out var mover) ? mover.GetRestOfRoute() : [];

    public void Tick(float seconds)
    {
        if (_movers.Count == 0)
            return;

        // A copy, since units that arrive are removed from the dictionary during the loop.
        _moving.Clear();
        foreach (var (unit, mover) in _movers)
            _moving.Add((unit, mover));

        foreach (var (unit, mover) in _moving)
        {
            mover.Tick(seconds);
            if (mover.IsMoving)
                unit.CurrentWorldMap2DPosition = new Vector2Simplified(mover.Position);
        }
    }

    protected override void SubscribeToEvents()
    {
        _units.OnSpawnedWorldMapUnit += GoOn;
        _units.OnDestroyedWorldMapUnit += StopMove;
    }

    protected override void UnsubscribeFromEvents()
    {
        _units.OnSpawnedWorldMapUnit -= GoOn;
        _units.OnDestroyedWorldMapUnit -= StopMove;
    }

    /// <summary>Continues a journey that was saved on its way.</summary>
    private void GoOn(PlayerWorldArmyUnitData unit)
    {
        if (unit.MoveTarget != default && !MoveTo(unit, unit.MoveTarget.GetVector2()))
            unit.MoveTarget = default;
    }

    private float SpeedOf(PlayerWorldArmyUnitData unit) =>
        _held.Contains(unit) ? 0 : _parameters.GetArmyMovementSpeedParameter(unit.ArmyKey)?.Value ?? 0;
}
