using System.Numerics;
using Geography;

namespace Client.Map.Ground;

/// <summary>
/// The shapes of the world in a form that is quick to draw. It never changes: any thread may make it, and all maps share it.
/// </summary>
public sealed class GroundPlan
{
    private readonly GroundShapes[] _shapes;

    /// <param name="isFlat">Without its mountains and rivers, each land has exactly its colour.</param>
    public GroundPlan(WorldMap world, bool isFlat = false)
    {
        World = world;
        Homes = [.. world.Provinces.Select(province => (short)province.Country.Provinces[0].WorldIndex)];
        _shapes = new GroundShapes[world.Details.Count];
        var terrain = Terrain.Plain;
        Parallel.Invoke(
            () => terrain = isFlat ? terrain : Terrain.Load(),
            () => Parallel.For(
                0, _shapes.Length, i => _shapes[i] = new GroundShapes(world.Details[i], world, Homes, isFlat ? [] : world.Rivers)),
            world.PrepareToAnswer);
        (Terrain, Sea) = (terrain, Sea.Of(_shapes[^1], terrain));
    }

    public WorldMap World { get; }

    /// <summary>For each province, the one that stands for the whole country where provinces aren't shown.</summary>
    internal short[] Homes { get; }

    internal Terrain Terrain { get; }

    internal Sea Sea { get; }

    internal GroundShapes ShapesFor(float unitsPerPixel)
    {
        var detail = World.DetailFor(unitsPerPixel);
        return Array.Find(_shapes, shapes => shapes.Detail == detail)!;
    }
}

/// <summary>The borders and lakes of one level of detail, in short pieces, so that a small part of the map is found quickly.</summary>
internal sealed class GroundShapes
{
    private const int SegmentsOfStretch = 32;

    /// <summary>Those between provinces of one country come last.</summary>
    private readonly Stretch[] _stretches;
    private readonly int _countOfCountries;

    private readonly WorldMap _map;
    private readonly short[] _homes;
    private readonly Lake[] _lakes;

    /// <summary>How wide the provinces of each country are on average.</summary>
    private readonly float[] _provinces;

    /// <param name="homes">The province that stands for its whole country, for each province.</param>
    public GroundShapes(MapDetail detail, WorldMap map, short[] homes, IReadOnlyList<MapRiver> rivers)
    {
        (Detail, Narrows, Rivers, _map, _homes) = (detail, new Narrows(detail), rivers, map, homes);
        var stretches = new List<Stretch>(detail.Points.Length / SegmentsOfStretch);
        foreach (ref readonly var border in detail.Borders)
            CutUp(border, stretches);

        _stretches = [.. stretches];
        _provinces = [.. map.Countries.Select(country => MathF.Sqrt(country.Regions.Sum(region => region.Area) / country.Provinces.Count))];
        _lakes = new Lake[detail.Lakes.Length];
        for (var i = 0; i < _lakes.Length; i++)
            _lakes[i] = new Lake(detail.Lakes[i], detail.WidthOf(detail.Lakes[i]));

        var firstOfProvinces = stretches.FindIndex(stretch => stretch.Kind == BorderKind.Province);
        _countOfCountries = firstOfProvinces < 0 ? stretches.Count : firstOfProvinces;
    }

    public MapDetail Detail { get; }

    public Narrows Narrows { get; }

    public ReadOnlySpan<Lake> Lakes => _lakes;

    public IReadOnlyList<MapRiver> Rivers { get; }

    /// <summary>How wide the provinces around a border within a country are on average.</summary>
    public float WidthOfProvinces(in Stretch border) => _provinces[_map.Provinces[border.Left].Country.Index];

    /// <summary>Whether the border is that of a tiny country amid land of other rulers.</summary>
    /// <param name="width">That of the smallest country that isn't tiny.</param>
    public bool IsSpeck(in Stretch border, float width, GroundColours rulers) =>
        IsSpeck(border.Left, width, rulers) || IsSpeck(border.Right, width, rulers);

    /// <summary>Collects what may reach into a part of the map.</summary>
    public void Find(in MapRect part, bool withProvinces, List<Stretch> found)
    {
        foreach (ref readonly var stretch in _stretches.AsSpan(0, withProvinces ? _stretches.Length : _countOfCountries))
        {
            if (stretch.Bounds.Overlaps(part))
                found.Add(withProvinces ? stretch : stretch with { Left = HomeOf(stretch.Left), Right = HomeOf(stretch.Right) });
        }
    }

    /// <summary>The land at a point without a border nearby.</summary>
    public short LandAt(Vector2 point, bool withProvinces) =>
        _map.ProvinceAt(point) is { WorldIndex: var province } ? withProvinces ? (short)province : _homes[province]
        : _map.IsWater(point) ? (short)MapBorder.Water
        : (short)MapBorder.PlainLand;

    private bool IsSpeck(short land, float width, GroundColours rulers) =>
        land >= 0 && _map.Provinces[land].Country is var country && country.MainRegion.Area < width * width && rulers.IsAlone(country);

    private short HomeOf(short land) => land < 0 ? land : _homes[land];

    private void CutUp(in MapBorder border, List<Stretch> stretches)
    {
        var points = Detail.Points;
        for (var start = 0; start < border.Count - 1; start += SegmentsOfStretch)
        {
            var count = Math.Min(SegmentsOfStretch + 1, border.Count - start);
            var own = points.Slice(border.Start + start, count);
            stretches.Add(new Stretch(
                border.Start + start, count, border.Kind, (short)border.Left, (short)border.Right, MapRect.Around(own)));
        }
    }
}

/// <summary>A short piece of a border. Long coasts are cut up, so that a small part of the map has little to look at.</summary>
/// <param name="Start">Where its points start among those of the <see cref="MapDetail"/>.</param>
/// <param name="Left">What lies on its left: a province, water or land without an owner.</param>
internal readonly record struct Stretch(int Start, int Count, BorderKind Kind, short Left, short Right, MapRect Bounds);

/// <param name="Width">In units of the map.</param>
internal readonly record struct Lake(MapRing Ring, float Width);
