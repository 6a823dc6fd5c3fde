using System.Numerics;
using Geography.Queries;

namespace Geography;

/// <summary>A country as the map knows it: where it lies, what belongs to it, who its neighbours are.</summary>
public sealed class MapCountry
{
    internal MapCountry()
    {
    }

    /// <summary>Its place in <see cref="WorldMap.Countries"/>.</summary>
    public int Index { get; internal init; }

    public string Key { get; internal init; } = "";

    public string Name { get; internal init; } = "";

    /// <summary>A term: the player reads its translation.</summary>
    public string Continent { get; internal init; } = "";

    /// <summary>Every separate piece of land, territories overseas included, in a fixed order.</summary>
    public IReadOnlyList<MapRegion> Regions { get; internal set; } = [];

    /// <summary>The largest piece of the country proper: the camera frames it.</summary>
    public MapRegion MainRegion { get; internal set; } = null!;

    /// <summary>Lies on the land of the main region.</summary>
    public Vector2 Center => MainRegion.Center;

    public MapRect Bounds { get; internal set; }

    /// <summary>Never empty: islands have neighbours across the water.</summary>
    public IReadOnlyList<MapCountry> Neighbours { get; internal set; } = [];

    /// <summary>At least one, in a fixed order.</summary>
    public IReadOnlyList<MapProvince> Provinces { get; internal set; } = [];

    /// <summary>The largest first.</summary>
    public IReadOnlyList<MapCity> Cities { get; internal set; } = [];

    public MapCity? Capital { get; internal set; }

    /// <summary>Where the capital lies, or the centre of a country without one.</summary>
    public Vector2 CapitalPosition => Capital?.Position ?? Center;

    /// <summary>Open water nearest to the country, where its ships start.</summary>
    public Vector2 Harbour { get; internal set; }

    public MapLabelPlace LabelPlace { get; internal set; }

    /// <summary>The part of the map that a picture of the country's outline shows: far territories stay outside.</summary>
    public MapRect OutlineFrame { get; internal set; }

    /// <summary>
    /// Some 50 places spread over the land of the outline picture, from 0 to 1 in the frame, y up. None is the exact
    /// middle, which saves read as "no place".
    /// </summary>
    public IReadOnlyList<Vector2> OutlinePoints { get; internal set; } = [];

    public override string ToString() => Name;
}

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

    public bool Contains(Vector2 point) => Bounds.Contains(point) && Rings.Contains(Ring.Span, point) && !IsInHole(point);

    /// <summary>Whether a point of the region's border lies within the radius; the edge counts.</summary>
    public bool Reaches(Vector2 center, float radius) =>
        Bounds.Overlaps(new MapRect(center.X - radius, center.Y - radius, center.X + radius, center.Y + radius))
        && (Rings.Reaches(Ring.Span, center, radius) || Holes.Exists(hole => Rings.Reaches(hole.Span, center, radius)));

    // A method of its own, since its lambda allocates and most calls return before they need it.
    private bool IsInHole(Vector2 point) => Holes.Exists(hole => Rings.Contains(hole.Span, point));
}

/// <summary>A part of a country that one sphere of influence can hold.</summary>
public sealed class MapProvince
{
    internal MapProvince()
    {
    }

    /// <summary>Its place in <see cref="WorldMap.Provinces"/>. The provinces of a country follow each other there.</summary>
    public int WorldIndex { get; internal init; }

    public string Name { get; internal init; } = "";

    public MapCountry Country { get; internal init; } = null!;

    /// <summary>Lies on the province's land.</summary>
    public Vector2 Center { get; internal init; }

    public MapRect Bounds { get; internal set; } = MapRect.Empty;
}

public sealed record MapCity(string Name, Vector2 Position, int Population, bool IsCapital);

/// <summary>Where a country's name fits its land.</summary>
/// <param name="Position">The middle of the name.</param>
/// <param name="Width">How wide the name may be, in units.</param>
/// <param name="Height">How high the name may be, in units.</param>
public readonly record struct MapLabelPlace(Vector2 Position, float Width, float Height);
