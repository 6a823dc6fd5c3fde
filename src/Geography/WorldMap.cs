using Geography.Files;

namespace Geography;

/// <summary>
/// The world's countries and shapes, and every question about them that rules, computer players and views ask. It
/// never changes, so any thread may read it.
/// </summary>
public sealed class WorldMap
{
    /// <summary>Where the built map lies in the content folder.</summary>
    public const string File = "map/World.map";

    private readonly Dictionary<string, MapCountry> _byName;
    private readonly Dictionary<string, MapCountry> _byKey;

    internal WorldMap(MapData data)
    {
        var details = new MapDetail[data.Details.Length];
        for (var i = 0; i < details.Length; i++)
            details[i] = new MapDetail(data.Details[i], data.Provinces);
        var countries = MapAssembler.Countries(data, details[0]);

        Details = details;
        Countries = countries;
        Provinces = MapAssembler.Provinces(data, countries, details[0]);
        _byName = countries.ToDictionary(country => country.Name);
        _byKey = countries.ToDictionary(country => country.Key);
    }

    public IReadOnlyList<MapCountry> Countries { get; }

    public IReadOnlyList<MapProvince> Provinces { get; }

    /// <summary>The finest first.</summary>
    public IReadOnlyList<MapDetail> Details { get; }

    /// <exception cref="MapFileException">The file is missing or damaged.</exception>
    public static WorldMap Load(string path) => new(MapFile.Read(path));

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
}
