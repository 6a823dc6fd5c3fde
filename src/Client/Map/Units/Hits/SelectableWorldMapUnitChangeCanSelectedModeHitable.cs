using Engine.Input.Detectors;

namespace Client.Map.Units.Hits;

/// <summary>Allows a unit to be chosen, or forbids it.</summary>
public sealed class SelectableWorldMapUnitChangeCanSelectedModeHitable : BaseSelectableWorldMapUnitHitable
{
    public bool TargetState { get; init; }

    public override void Hit(DetectedData? data = null) => SelectableWorldMapUnitSystem.SetIsCanSelected(TargetState);
}
