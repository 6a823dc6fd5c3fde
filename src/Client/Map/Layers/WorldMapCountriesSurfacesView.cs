using Foundation.Values;

namespace Client.Map.Layers;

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
