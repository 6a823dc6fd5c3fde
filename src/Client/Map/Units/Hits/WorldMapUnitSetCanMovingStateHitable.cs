using Engine.Input.Detectors;

namespace Client.Map.Units.Hits;

/// <summary>Allows a unit to travel, or holds it where it is.</summary>
public sealed class WorldMapUnitSetCanMovingStateHitable : BaseMovementWorldMapUnitHitable
{
    public bool TargetState { get; init; }

    public override void Hit(DetectedData? data = null) => MovementWorldMapUnitSystem.SetCanMovingState(TargetState);
}
