using Client.Map.Units;
using Foundation.Services;
using Game.Military.Units;
using Game.World.Records;

namespace Toolbox.Input.Detectors;

/// <summary>Notices something that one unit on the map does, also while its object is hidden.</summary>
public abstract class BaseWorldMapUnitDetector : BaseDetector
{
    public required PlayerWorldArmyUnitData Unit { get; init; }

    public override void Detect() => Detect(null);

    protected void Check(PlayerWorldArmyUnitData? unit)
    {
        if (unit == Unit)
            Detect();
    }
}

/// <summary>Notices that a unit comes onto the map.</summary>
public sealed partial class WorldMapUnitInitDetector : BaseWorldMapUnitDetector
{
    [Service] private IWorldMapUnitsManager _units;

    protected override void WhenCreated() => _units.OnSpawnedWorldMapUnit += Check;

    protected override void WhenDestroyed() => _units.OnSpawnedWorldMapUnit -= Check;
}

/// <summary>Notices that a unit sets off.</summary>
public sealed partial class WorldMapUnitStartedMoveDetector : BaseWorldMapUnitDetector
{
    [Service] private IWorldUnitsMovementManager _movement;

    protected override void WhenCreated() => _movement.OnUnitMoveStatred += Check;

    protected override void WhenDestroyed() => _movement.OnUnitMoveStatred -= Check;
}

/// <summary>Notices that a unit has arrived, or was stopped.</summary>
public sealed partial class WorldMapUnitFinishedMoveDetector : BaseWorldMapUnitDetector
{
    [Service] private IWorldUnitsMovementManager _movement;

    protected override void WhenCreated() => _movement.OnUnitMoveEnded += Check;

    protected override void WhenDestroyed() => _movement.OnUnitMoveEnded -= Check;
}

/// <summary>Notices that a unit fires its missiles.</summary>
public sealed partial class WorldMapUnitStartedAttackDetecor : BaseWorldMapUnitDetector
{
    [Service] private IWorldUnitsAttackManager _attacks;

    protected override void WhenCreated() => _attacks.OnWorldUnitStartedAttack += Check;

    protected override void WhenDestroyed() => _attacks.OnWorldUnitStartedAttack -= Check;
}

/// <summary>Notices that the strike of a unit is over.</summary>
public sealed partial class WorldMapUnitFinishedAttackDetecor : BaseWorldMapUnitDetector
{
    [Service] private IWorldUnitsAttackManager _attacks;

    protected override void WhenCreated() => _attacks.OnWorldUnitComplitedAttack += Check;

    protected override void WhenDestroyed() => _attacks.OnWorldUnitComplitedAttack -= Check;
}

/// <summary>Notices that a unit has aimed, and doesn't fire.</summary>
public sealed partial class WorldMapUnitCanceledAttackDetecor : BaseWorldMapUnitDetector
{
    [Service] private IWorldUnitsAttackManager _attacks;

    protected override void WhenCreated() => _attacks.OnWorldUnitCanceledAttack += Check;

    protected override void WhenDestroyed() => _attacks.OnWorldUnitCanceledAttack -= Check;
}

/// <summary>Notices that the player selects a unit.</summary>
public sealed partial class SelectedWorldMapUnitDetector : BaseWorldMapUnitDetector
{
    [Service] private IWorldUnitsSelectorManager _selection;

    protected override void WhenCreated() => _selection.OnSelectedUnit += Check;

    protected override void WhenDestroyed() => _selection.OnSelectedUnit -= Check;
}

/// <summary>Notices that a unit is selected no longer.</summary>
public sealed partial class UnselectedWorldMapUnitDetector : BaseWorldMapUnitDetector
{
    [Service] private IWorldUnitsSelectorManager _selection;
    private PlayerWorldArmyUnitData? _selected;

    protected override void WhenCreated()
    {
        _selected = _selection.GetFirsSelectedUnit();
        _selection.OnSelectedUnit += Compare;
    }

    protected override void WhenDestroyed() => _selection.OnSelectedUnit -= Compare;

    private void Compare(PlayerWorldArmyUnitData? selected)
    {
        var before = _selected;
        _selected = selected;
        Check(before);
    }
}
