using System.Collections.Concurrent;
using System.Collections.Immutable;
using System.Numerics;
using Foundation.Randoms;
using Geography.Files;
using Geography.Queries;

namespace Geography;

/// <summary>
/// The world's countries and shapes, and every question about them that rules, computer players and views ask. It
/// never changes, so any thread may read it.
/// </summary>
public sealed class WorldMap
{
    /// <summary>Where the built map lies in the content folder.</summary>
    public const string File = "map/World.map";

    private readonly ConcurrentDictionary<object, object> _answers = new();
    private readonly Dictionary<string, MapCountry> _byName;
    private readonly Dictionary<string, MapCountry> _byKey;
    private readonly MapCountry[] _countries;
    private readonly MapProvince[] _provinces;
    private readonly Lazy<LandIndex> _land;
    private readonly Lazy<ImmutableArray<MapCountry?>> _squares;
    private readonly Lazy<float[]> _lakeWidths;
    private readonly SeaRoutes _sea;

    internal WorldMap(MapData data)
    {
        var details = new MapDetail[data.Details.Length];
        Parallel.For(0, details.Length, i => details[i] = new MapDetail(data.Details[i], data.Provinces));

        // Idle threads keep their last work in memory for long, and with it all that was read from the file.
        Array.Clear(data.Details);

        Details = details;
        Rivers = data.Rivers;
        _countries = MapAssembler.Countries(data, details[0]);
        _provinces = MapAssembler.Provinces(data, _countries, details[0]);
        _byName = _countries.ToDictionary(country => country.Name);
        _byKey = _countries.ToDictionary(country => country.Key);
        _land = new Lazy<LandIndex>(() => new LandIndex(Details[0]));
        _squares = new Lazy<ImmutableArray<MapCountry?>>(
            () => [.. Enumerable.Range(0, MapProjection.Width * MapProjection.Height).Select(FindSquare)]);
        _lakeWidths = new Lazy<float[]>(() => [.. Details[0].Lakes.ToArray().Select(lake => Details[0].WidthOf(lake))]);
        _sea = new SeaRoutes(data.Sea, _land);
    }

    public IReadOnlyList<MapCountry> Countries => _countries;

    public IReadOnlyList<MapProvince> Provinces => _provinces;

    /// <summary>The finest first.</summary>
    public IReadOnlyList<MapDetail> Details { get; }

    /// <summary>Only the large ones, in pieces. They lie on top of the land.</summary>
    public IReadOnlyList<MapRiver> Rivers { get; }

    /// <summary>The country in the middle of each square of one unit, row by row from the bottom left.</summary>
    public ImmutableArray<MapCountry?> Squares => _squares.Value;

    /// <exception cref="MapFileException">The file is missing or damaged.</exception>
    public static WorldMap Load(string path) => new(MapFile.Read(path));

    /// <summary>Finds out whether the file is whole, which takes much less time than to load it.</summary>
    /// <inheritdoc cref="Load"/>
    public static void Check(string path) => MapFile.Load(path);

    /// <summary>The shapes that <see cref="DetailFor"/> would find, to prepare a picture before the map is shown.</summary>
    /// <inheritdoc cref="Load"/>
    public static MapDetail LoadDetailFor(float unitsPerPixel, string path)
    {
        var (shapes, provinces) = MapFile.ReadShapes(path, unitsPerPixel);
        return new MapDetail(shapes, provinces);
    }

    /// <summary>Works out ahead what the first questions about places would have to wait for.</summary>
    public void PrepareToAnswer() => Parallel.Invoke(() => _ = _squares.Value, () => _ = _lakeWidths.Value);

    /// <returns>Below 0 when the map has no country of this name.</returns>
    public int IndexOf(string name) => _byName.TryGetValue(name, out var country) ? country.Index : -1;

    public MapCountry? Find(string name) => _byName.GetValueOrDefault(name);

    public MapCountry? FindByKey(string key) => _byKey.GetValueOrDefault(key);

    /// <summary>The coarsest shapes that still look sharp when a pixel covers this many units.</summary>
    public MapDetail DetailFor(float unitsPerPixel)
    {
        for (var i = Details.Count - 1; i > 0; i--)
        {
            if (Details[i].PixelSize <= unitsPerPixel)
                return Details[i];
        }

        return Details[0];
    }

    /// <returns>Null over water and over land that belongs to no country of the game.</returns>
    public MapCountry? CountryAt(Vector2 point) =>
        _land.Value.CompatriotAt(point) is >= 0 and var province ? _provinces[province].Country : null;

    /// <inheritdoc cref="CountryAt"/>
    public MapProvince? ProvinceAt(Vector2 point) => _land.Value.OwnerAt(point) is >= 0 and var province ? _provinces[province] : null;

    /// <inheritdoc cref="CountryAt"/>
    public MapRegion? RegionAt(Vector2 point) => CountryAt(point)?.Regions.FirstOrDefault(region => region.Contains(point));

    /// <summary>Whether a point lies in the sea or in a large lake.</summary>
    public bool IsWater(Vector2 point) => _land.Value.OwnerAt(point) == MapBorder.Water || IsLake(point);

    /// <summary>Whose land lies below an area, such as a name or a mark: at places that are spread over it, from edge to edge.</summary>
    /// <remarks>Like <see cref="CountryAt"/> for each, and without garbage in a loop.</remarks>
    public CountriesBelow CountriesBelow(in MapRect area, int columns, int rows) => new(this, area, columns, rows);

    /// <summary>Finds an answer about the land that takes long, or gives the one from before: all worlds that are played have the same land.</summary>
    /// <param name="question">A record, so that equal questions get the same answer.</param>
    public T Recall<T>(object question, Func<T> find) where T : notnull => (T)_answers.GetOrAdd(question, _ => find());

    /// <summary>Whether a lake reaches into an area that is large enough to be seen there.</summary>
    public bool HasLake(in MapRect area)
    {
        const float leastShare = 0.15f;
        const float least = 0.15f;
        var (shapes, widths) = (Details[0], _lakeWidths.Value);
        var lakes = shapes.Lakes;
        for (var i = 0; i < lakes.Length; i++)
        {
            ref readonly var lake = ref lakes[i];
            if (!lake.Bounds.Overlaps(area) || widths[i] < Math.Min(area.Height * leastShare, least))
                continue;

            var shore = shapes.PointsOf(lake);
            if (Rings.Contains(shore, area.Center))
                return true;

            foreach (ref readonly var point in shore)
                if (area.Contains(point))
                    return true;
        }

        return false;
    }

    /// <summary>Whether a ship can sail to a point: it lies in the ocean or in a sea that is joined to it.</summary>
    public bool IsSea(Vector2 point) => _sea.IsSea(point);

    /// <summary>
    /// The way of a ship: it starts and ends exactly at the two points, and all steps are equally long, two to three units
    /// unless the whole way is shorter.
    /// </summary>
    /// <returns>Null when one of the points is no sea.</returns>
    public List<Vector2>? FindSeaRoute(Vector2 from, Vector2 to) => _sea.Find(from, to);

    /// <summary>All countries with a border point within the radius, in their fixed order; the edge counts.</summary>
    public List<MapCountry> CountriesWithin(Vector2 center, float radius) =>
        [.. _countries.Where(country => country.Regions.Any(region => region.Reaches(center, radius)))];

    /// <summary>A point anywhere on the region's dry land, each as likely as the other.</summary>
    public Vector2 RandomPoint(MapRegion region, IRandomSource random)
    {
        // Even the thinnest island fills more than a hundredth of its rectangle.
        const int tries = 2000;
        var bounds = region.Bounds;
        for (var i = 0; i < tries; i++)
        {
            var point = new Vector2(random.Float(bounds.Left, bounds.Right), random.Float(bounds.Bottom, bounds.Top));
            if (region.Contains(point) && !IsLake(point))
                return point;
        }

        return region.Center;
    }

    private MapCountry? FindSquare(int square)
    {
        var (column, row) = (square % MapProjection.Width, square / MapProjection.Width);
        return CountryAt(new Vector2(MapProjection.Left + column + 0.5f, MapProjection.Bottom + row + 0.5f));
    }

    private bool IsLake(Vector2 point)
    {
        var shapes = Details[0];
        var inside = false;
        foreach (ref readonly var lake in shapes.Lakes)
            inside ^= lake.Bounds.Contains(point) && Rings.Contains(shapes.PointsOf(lake), point);
        return inside;
    }
}

/// <summary>Goes through the places of an area, column by column in each row.</summary>
public ref struct CountriesBelow(WorldMap map, MapRect area, int columns, int rows)
{
    private int _next;

    /// <inheritdoc cref="WorldMap.CountryAt"/>
    public MapCountry? Current { get; private set; }

    public readonly CountriesBelow GetEnumerator() => this;

    public bool MoveNext()
    {
        if (_next == columns * rows)
            return false;

        Current = map.CountryAt(area.PlaceAt(_next++, columns, rows));
        return true;
    }
}

/// <summary>The built map is missing or damaged; the message names the file and the remedy.</summary>
public sealed class MapFileException(string path, string fault, Exception? cause = null)
    : Exception($"The map file {path} {fault}. Install the game again or build the map anew with tools/MapBuilder.", cause);
