using NetTopologySuite.Geometries;

namespace MapBuilder;

/// <summary>One step along a border, from point to point.</summary>
internal readonly record struct Edge(long From, long To)
{
    public Edge Reverse() => new(To, From);

    public static Edge Between(Coordinate from, Coordinate to) => new(Key(from), Key(to));

    public static long Key(Coordinate point) => ((long)point.X << 32) | (uint)(int)point.Y;
}
