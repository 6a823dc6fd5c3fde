using Engine.Input.Detectors;

namespace Client.Map.Units.Hits;

/// <summary>Gives up the choice of a unit.</summary>
public sealed class UnselectedWorldMapUnitHitable : BaseSelectableWorldMapUnitHitable
{
    public override void Hit(DetectedData? data = null) => SelectableWorldMapUnitSystem.Unselect();
}
