using Engine.Input.Hits;

namespace Client.Map.Units.Hits;

/// <summary>Does something to whether a unit on the map is chosen.</summary>
public abstract class BaseSelectableWorldMapUnitHitable : BaseHitable
{
    public required ISelectableWorldMapUnitSystem SelectableWorldMapUnitSystem { get; init; }
}
