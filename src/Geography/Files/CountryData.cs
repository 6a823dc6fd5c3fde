using System.Numerics;

namespace Geography.Files;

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
