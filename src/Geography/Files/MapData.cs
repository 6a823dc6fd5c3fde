using System.Numerics;

namespace Geography.Files;

/// <summary>Everything in a map file.</summary>
internal sealed record MapData(CountryData[] Countries, ProvinceData[] Provinces, DetailData[] Details, SeaData Sea, MapRiver[] Rivers);

/// <summary>What the map file holds about one country, apart from its shapes.</summary>
internal sealed record CountryData(
    string Key,
    string Name,
    string Continent,
    int[] Neighbours,
    MapCity[] Cities,
    Vector2[] RegionCenters,
    int MainRegion,
    Vector2 Harbour,
    MapLabelPlace LabelPlace,
    MapRect OutlineFrame,
    Vector2[] OutlinePoints);

/// <summary>What the map file holds about one province, apart from its shapes.</summary>
internal sealed record ProvinceData(string Name, int Country, Vector2 Center);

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
}

/// <summary>A stretch of border with the same two neighbours all along; rings are put together from such arcs.</summary>
internal readonly record struct ArcData(int Start, int Count, int Left, int Right);
