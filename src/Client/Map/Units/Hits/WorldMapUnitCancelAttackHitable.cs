using Engine.Input.Detectors;

namespace Client.Map.Units.Hits;

/// <summary>Lets a unit break off its attack.</summary>
public sealed class WorldMapUnitCancelAttackHitable : BaseAttackWorldMapUnitHitable
{
    public override void Hit(DetectedData? data = null) => AttackWorldMapUnitSystem.CancelAttack();
}
