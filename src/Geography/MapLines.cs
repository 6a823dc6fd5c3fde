using System.Numerics;

namespace Geography;

/// <summary>A line between two neighbours, drawn once for both.</summary>
/// <param name="Start">Where its points start among the points of its <see cref="MapDetail"/>.</param>
/// <param name="Count">How many points it has. A closed line repeats its first point at the end.</param>
/// <param name="Left">World index of the province on the left of the line, or <see cref="Water"/> or <see cref="PlainLand"/>.</param>
/// <param name="Right">The same for the right of the line.</param>
public readonly record struct MapBorder(int Start, int Count, BorderKind Kind, int Left, int Right, MapRect Bounds)
{
    public const int Water = -1;

    /// <summary>Land that belongs to no country of the game.</summary>
    public const int PlainLand = -2;
}

/// <summary>What a line of the map parts.</summary>
public enum BorderKind : byte
{
    /// <summary>Land and water.</summary>
    Coast,

    /// <summary>Two countries, or a country and land without an owner.</summary>
    Country,

    /// <summary>Two provinces of one country.</summary>
    Province,
}

/// <summary>A closed line of the map's shapes. Shapes are filled by the even-odd rule: a ring inside a ring is a hole.</summary>
/// <param name="Start">Where its points start among the points of its <see cref="MapDetail"/>.</param>
/// <param name="Count">How many points it has, the first not repeated.</param>
public readonly record struct MapRing(int Start, int Count, MapRect Bounds);

/// <summary>A piece of a river.</summary>
/// <param name="Size">From 0 for a small one on. The next size has twice as many kilometres of rivers behind it.</param>
public sealed record MapRiver(int Size, Vector2[] Points)
{
    public MapRect Bounds { get; } = MapRect.Around(Points);
}
