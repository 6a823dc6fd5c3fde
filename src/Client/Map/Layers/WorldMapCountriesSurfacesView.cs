using Client.Map.Ground;
using Foundation.Values;
using Geography;

namespace Client.Map.Layers;

/// <summary>The colours of whole countries.</summary>
public interface IWorldMapCountriesSurfacesView
{
    void ShowCountriesSurfaces();

    void HideCountriesSurfaces();

    void SetCountrySurface(string countryName, Colour color);

    /// <returns>Null for a country that isn't on the map.</returns>
    CountrySurfaceData? GetCountrySurface(string countryName);
}

/// <inheritdoc cref="IWorldMapCountriesSurfacesView"/>
public sealed class WorldMapCountriesSurfacesView : BaseWorldMapView, IWorldMapCountriesSurfacesView
{
    private readonly Dictionary<string, CountrySurfaceData> _countriesSurfaces = [];

    public void ShowCountriesSurfaces() => WorldMap.Ground.ShowsCountries = true;

    public void HideCountriesSurfaces() => WorldMap.Ground.ShowsCountries = false;

    public void SetCountrySurface(string countryName, Colour color) => GetCountrySurface(countryName)?.Color = color;

    public CountrySurfaceData? GetCountrySurface(string countryName)
    {
        if (_countriesSurfaces.TryGetValue(countryName, out var surface) || WorldMap.World.Find(countryName) is not { } country)
            return surface;

        return _countriesSurfaces[countryName] = new CountrySurfaceData(WorldMap.Ground, country);
    }
}

/// <summary>The colours over the land of a country: its own, and those that move over it for a while.</summary>
public sealed class CountrySurfaceData(MapGround ground, MapCountry country)
{
    private readonly List<CountryFill> _surfaces = [];

    public string CountryName => country.Name;

    public int CountryIndex => country.Index;

    /// <summary>The further colours, the lowest first.</summary>
    public IReadOnlyList<CountryFill> Surfaces => _surfaces;

    /// <summary>Reaches also what lies over the country.</summary>
    public Colour Color
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            ground.SetColour(country, value);
            foreach (var surface in _surfaces)
                surface.Colour = value;
        }
    }

    /// <summary>Adds a further colour over the country. It is invisible until it is filled.</summary>
    public CountryFill CreateSurface(Colour color)
    {
        var surface = ground.AddFill(country);
        surface.Colour = color;
        _surfaces.Add(surface);
        return surface;
    }

    public void RemoveSurface(CountryFill surface)
    {
        if (_surfaces.Remove(surface))
            ground.RemoveFill(surface);
    }
}
