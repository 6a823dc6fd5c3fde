using System.Numerics;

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

    /// <summary>Never empty: who has no border on land has some across the water.</summary>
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
