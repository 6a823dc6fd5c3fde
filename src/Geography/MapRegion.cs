using System.Numerics;
using Geography.Queries;

namespace Geography;

/// <summary>One piece of a country's land with water or other countries all around.</summary>
public sealed class MapRegion
{
    internal MapRegion()
    {
    }

    public MapCountry Country { get; internal init; } = null!;

    /// <summary>Its place among the regions of its country.</summary>
    public int Index { get; internal init; }

    /// <summary>The outer border at the finest detail, counter-clockwise, the first point not repeated.</summary>
    public ReadOnlyMemory<Vector2> Ring { get; internal init; }

    /// <summary>Lies on the region's land: explosions and missiles go there.</summary>
    public Vector2 Center { get; internal init; }

    public MapRect Bounds { get; internal init; }

    /// <summary>In square units of the flat map.</summary>
    public float Area { get; internal init; }

    /// <summary>The borders to countries inside the region.</summary>
    internal List<ReadOnlyMemory<Vector2>> Holes { get; } = [];

    public bool Contains(Vector2 point) =>
        Bounds.Contains(point) && Rings.Contains(Ring.Span, point) && !Holes.Exists(hole => Rings.Contains(hole.Span, point));

    /// <summary>Whether a point of the region's border lies within the radius; the edge counts.</summary>
    public bool Reaches(Vector2 center, float radius) =>
        Bounds.Overlaps(new MapRect(center.X - radius, center.Y - radius, center.X + radius, center.Y + radius))
        && (Rings.Reaches(Ring.Span, center, radius) || Holes.Exists(hole => Rings.Reaches(hole.Span, center, radius)));
}
