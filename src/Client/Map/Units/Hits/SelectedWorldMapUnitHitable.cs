/*
 * Each hit selects the unit through the given system, whatever its data says.
 */
using Engine.Input.Detectors;

namespace Client.Map.Units.Hits;

/// <summary>Chooses a unit.</summary>
public sealed class SelectedWorldMapUnitHitable : BaseSelectableWorldMapUnitHitable
{
    public override void Hit(DetectedData? data = null) => SelectableWorldMapUnitSystem.Select();
}
