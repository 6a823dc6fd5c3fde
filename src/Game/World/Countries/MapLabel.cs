using Foundation.Identifiers;
using Foundation.Values;
using Game.Configuration.Identifiers;

namespace Game.World.Countries;

/// <summary>Puts the name of a country on the map by hand, where the place that the map has found for it doesn't please.</summary>
public sealed class MapLabel(string key = "") : GuidAsset(key)
{
    public required CountryKeyGuidAsset CountryKeyGuidAsset { get; init; }
    public Vector2Simplified Position { get; init; }
    public Vector2Simplified Scale { get; init; } = new(1, 1);
}
