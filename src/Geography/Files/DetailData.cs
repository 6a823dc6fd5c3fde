using System.Numerics;

namespace Geography.Files;

/// <summary>The shapes of one level of detail as the map file holds them: every border once.</summary>
internal sealed class DetailData
{
    public required float PixelSize { get; init; }

    public required Vector2[] Points { get; init; }

    /// <summary>Borders by kind, then the shores of lakes.</summary>
    public required ArcData[] Arcs { get; init; }

    /// <summary>The arcs of all rings, one after the other. An arc that is walked backwards stands as its complement.</summary>
    public required int[] RingArcs { get; init; }

    /// <summary>Where each ring starts in <see cref="RingArcs"/>, and the end.</summary>
    public required int[] RingStarts { get; init; }

    /// <summary>Where the rings of each shape start, and the end: all provinces, all countries, plain land, lakes.</summary>
    public required int[] ShapeStarts { get; init; }

    /// <summary>Unpacked when they are first asked for.</summary>
    public required Lazy<TriangleData> Triangles { get; init; }
}
