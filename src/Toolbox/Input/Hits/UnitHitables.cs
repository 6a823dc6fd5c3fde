using Client.Map.Units;
using Foundation.Services;
using Game.Military.Units;
using Game.World.Records;
using Toolbox.Input.Detectors;

namespace Toolbox.Input.Hits;

/// <summary>Does something to one unit on the map.</summary>
public abstract class BaseWorldMapUnitHitable : BaseHitable
{
    public required PlayerWorldArmyUnitData Unit { get; init; }
}

/// <summary>Lets a unit aim no longer.</summary>
public sealed partial class WorldMapUnitCancelAttackHitable : BaseWorldMapUnitHitable
{
    [Service] private IWorldUnitsSelectorManager _selection;
    [Service] private IWorldUnitsAttackManager _attacks;

    public override void Hit(DetectedData? data = null)
    {
        // Only the selected unit can aim.
        if (_selection.GetFirsSelectedUnit() == Unit)
            _attacks.CancelAttack();
    }
}

/// <summary>Lets a unit sail, or holds it where it is.</summary>
public sealed partial class WorldMapUnitSetCanMovingStateHitable : BaseWorldMapUnitHitable
{
    [Service] private IWorldUnitsMovementManager _movement;

    public bool TargetState { get; set; }

    public override void Hit(DetectedData? data = null) => _movement.SetCanMovingState(Unit, TargetState);
}

/// <summary>Stops a unit.</summary>
public sealed partial class WorldMapUnitStopMoveHitable : BaseWorldMapUnitHitable
{
    [Service] private IWorldUnitsMovementManager _movement;

    public override void Hit(DetectedData? data = null) => _movement.StopMove(Unit);
}

/// <summary>Lets the player select a unit, or not.</summary>
public sealed partial class SelectableWorldMapUnitChangeCanSelectedModeHitable : BaseWorldMapUnitHitable
{
    [Service] private IWorldUnitsSelectorManager _selection;

    public bool TargetState { get; set; }

    public override void Hit(DetectedData? data = null) => _selection.SetIsCanSelected(Unit, TargetState);
}

/// <summary>Selects a unit.</summary>
public sealed partial class SelectedWorldMapUnitHitable : BaseWorldMapUnitHitable
{
    [Service] private IWorldUnitsSelectorManager _selection;

    public override void Hit(DetectedData? data = null) => _selection.SelectUnit(Unit);
}

/// <summary>Selects a unit no longer.</summary>
public sealed partial class UnselectedWorldMapUnitHitable : BaseWorldMapUnitHitable
{
    [Service] private IWorldUnitsSelectorManager _selection;

    public override void Hit(DetectedData? data = null)
    {
        if (_selection.GetFirsSelectedUnit() == Unit)
            _selection.UnselectAllUnits();
    }
}
