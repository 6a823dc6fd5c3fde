using System.Numerics;

namespace Geography;

/// <summary>Where a country's name fits its land.</summary>
/// <param name="Position">The middle of the name.</param>
/// <param name="Width">How wide the name may be, in units.</param>
/// <param name="Height">How high the name may be, in units.</param>
public readonly record struct MapLabelPlace(Vector2 Position, float Width, float Height);
