using System.Numerics;

namespace Geography;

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
