using Engine.Input;
using Foundation.Services;
using Game.Military.Armies;
using Game.Military.Units;
using Game.Progress.Tutorial;
using Game.World.Players;
using Game.World.Records;

namespace Toolbox.Input.Detectors;

/// <summary>Notices what the pointer does to something on the map, on whose mark it stands.</summary>
public abstract partial class BaseWorldMapObjectAnimatorDetector : BaseDetector, IHoverTarget
{
    [Service] private Pointer _pointer;
    private bool _isPointedAt;

    public override void Detect() => Detect(null);

    public void PointerEntered(Pointer pointer)
    {
        _isPointedAt = true;
        if (Enabled)
            WhenEntered();
    }

    public void PointerLeft(Pointer pointer)
    {
        _isPointedAt = false;
        if (Enabled)
            WhenLeft();
    }

    protected virtual void WhenEntered()
    {
    }

    protected virtual void WhenPressed()
    {
    }

    protected virtual void WhenLeft()
    {
    }

    protected override void EachFrame()
    {
        if (_isPointedAt && _pointer.WentDown(PointerButton.Left))
            WhenPressed();
    }
}

/// <summary>Notices that something on the map is pressed.</summary>
public sealed class WorldMapObjectAnimatorOnPointerDownDetector : BaseWorldMapObjectAnimatorDetector
{
    protected override void WhenPressed() => Detect();
}

/// <summary>Notices that the pointer comes over something on the map.</summary>
public sealed class WorldMapObjectAnimatorOnPointerEnterDetector : BaseWorldMapObjectAnimatorDetector
{
    protected override void WhenEntered() => Detect();
}

/// <summary>Notices that the pointer leaves something on the map.</summary>
public sealed class WorldMapObjectAnimatorOnPointerExitDetector : BaseWorldMapObjectAnimatorDetector
{
    protected override void WhenLeft() => Detect();
}

/// <summary>Notices that the pointer comes over something on the map, and lets another detector tell that it has left.</summary>
public sealed class WorldMapUnitMouseOverDetector : BaseWorldMapObjectAnimatorDetector
{
    public required BaseDetector DisableDetector { get; init; }

    protected override void WhenEntered() => Detect();

    protected override void WhenLeft() => DisableDetector.Detect(null);
}

/// <summary>Notices what the pointer does to a unit, on whose mark it stands.</summary>
public abstract partial class BaseWorldMapUnitPointerDetector : BaseWorldMapObjectAnimatorDetector
{
    [Service] private IWorldPlayersManager _players;

    public required PlayerWorldArmyUnitData Unit { get; init; }

    /// <summary>Whether units of others don't count.</summary>
    public bool IsDetectOnlyMyUnit { get; init; }

    public override void Detect()
    {
        if (!IsDetectOnlyMyUnit || Unit.PlayerOwner == _players.GetMyPlayerData().Key)
            base.Detect();
    }
}

/// <summary>Notices that the pointer comes over a unit.</summary>
public sealed class WorldMapUniOnPointerEnterDetector : BaseWorldMapUnitPointerDetector
{
    protected override void WhenEntered() => Detect();
}

/// <summary>Notices that the pointer leaves a unit.</summary>
public sealed class WorldMapUniOnPointerExitDetector : BaseWorldMapUnitPointerDetector
{
    protected override void WhenLeft() => Detect();
}

/// <summary>Notices that a unit has more or fewer missiles than a number, when it is pressed and when its army changes.</summary>
public sealed partial class WorldMapUnitCountMissilesDetector : BaseWorldMapUnitPointerDetector
{
    [Service] private IWorldArmyManager _armies;
    [Service] private ShipAttackSystem _strikes;
    [Service] private ITutorialService _tutorial;
    private bool _isWatching;

    public int TargetCount { get; init; }

    public bool IsTargetLess { get; init; }

    public bool AlwaysTrueInTutorial { get; init; }

    /// <summary>Counts for more than the opposite.</summary>
    public bool AlwaysFalseInTutorial { get; init; }

    /// <summary>Off, it lets the first time pass in which it is shown: then the map is only being built.</summary>
    public bool IsEnabled { get; set; }

    protected override void WhenEnabled()
    {
        (_isWatching, IsEnabled) = (IsEnabled, true);
        if (!_isWatching)
            return;

        _armies.OnUpdatedPlayerCountryArmy += CheckArmy;
        Check();
    }

    protected override void WhenDisabled() => _armies.OnUpdatedPlayerCountryArmy -= CheckArmy;

    protected override void WhenPressed()
    {
        if (_isWatching)
            Check();
    }

    private void CheckArmy(PlayerData player, PlayerCountryData? country, PlayerArmyData army)
    {
        if ((Unit.PlayerOwner, Unit.CountryKey, Unit.ArmyKey) == (player.Key, country?.Key, army.Key))
            Check();
    }

    private void Check()
    {
        var (count, isLesson) = (_strikes.GetCurrentCountMissiles(Unit), _tutorial.IsAnyTutorialActive);
        if (isLesson && AlwaysFalseInTutorial)
            return;

        if ((isLesson && AlwaysTrueInTutorial) || (IsTargetLess ? count < TargetCount : count > TargetCount))
            Detect();
    }
}
