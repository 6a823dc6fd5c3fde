using Engine.Input.Detectors;
using Engine.Input.Hits;

namespace Client.Map.Units;

/// <summary>Does something to whether a unit on the map is chosen.</summary>
public abstract class BaseSelectableWorldMapUnitHitable : BaseHitable
{
    public required ISelectableWorldMapUnitSystem SelectableWorldMapUnitSystem { get; init; }
}

/// <summary>Chooses a unit.</summary>
public sealed class SelectedWorldMapUnitHitable : BaseSelectableWorldMapUnitHitable
{
    public override void Hit(DetectedData? data = null) => SelectableWorldMapUnitSystem.Select();
}

/// <summary>Gives up the choice of a unit.</summary>
public sealed class UnselectedWorldMapUnitHitable : BaseSelectableWorldMapUnitHitable
{
    public override void Hit(DetectedData? data = null) => SelectableWorldMapUnitSystem.Unselect();
}

/// <summary>Allows a unit to be chosen, or forbids it.</summary>
public sealed class SelectableWorldMapUnitChangeCanSelectedModeHitable : BaseSelectableWorldMapUnitHitable
{
    public bool TargetState { get; init; }

    public override void Hit(DetectedData? data = null) => SelectableWorldMapUnitSystem.SetIsCanSelected(TargetState);
}

/// <summary>Does something to the way of a unit on the map.</summary>
public abstract class BaseMovementWorldMapUnitHitable : BaseHitable
{
    public required IMovementWorldMapUnitSystem MovementWorldMapUnitSystem { get; init; }
}

/// <summary>Stops a unit.</summary>
public sealed class WorldMapUnitStopMoveHitable : BaseMovementWorldMapUnitHitable
{
    public override void Hit(DetectedData? data = null) => MovementWorldMapUnitSystem.StopMove();
}

/// <summary>Allows a unit to travel, or holds it where it is.</summary>
public sealed class WorldMapUnitSetCanMovingStateHitable : BaseMovementWorldMapUnitHitable
{
    public bool TargetState { get; init; }

    public override void Hit(DetectedData? data = null) => MovementWorldMapUnitSystem.SetCanMovingState(TargetState);
}

/// <summary>Does something to the attack of a unit on the map.</summary>
public abstract class BaseAttackWorldMapUnitHitable : BaseHitable
{
    public required IAttackWorldMapUnitSystem AttackWorldMapUnitSystem { get; init; }
}

/// <summary>Lets a unit break off its attack.</summary>
public sealed class WorldMapUnitCancelAttackHitable : BaseAttackWorldMapUnitHitable
{
    public override void Hit(DetectedData? data = null) => AttackWorldMapUnitSystem.CancelAttack();
}
