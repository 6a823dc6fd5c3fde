/*
 * Passes the colours of whole countries on to the ground of the map, where one switch shows or
 * hides them for all countries at once. It keeps no state of its own.
 */
using Foundation.Values;

namespace Client.Map.Layers;

/// <summary>The colours of whole countries.</summary>
public interface IWorldMapCountriesSurfacesView
{
    void ShowCountriesSurfaces();

    void HideCountriesSurfaces();

    void SetCountrySurface(string countryName, Colour color);
}

/// <inheritdoc cref="IWorldMapCountriesSurfacesView"/>
public sealed class WorldMapCountriesSurfacesView : BaseWorldMapView, IWorldMapCountriesSurfacesView
{
    public void ShowCountriesSurfaces() => WorldMap.Ground.ShowsCountries = true;

    public void HideCountriesSurfaces() => WorldMap.Ground.ShowsCountries = false;

    public void SetCountrySurface(string countryName, Colour color)
    {
        // A name that isn't found on the map changes nothing.
        if (WorldMap.World.Find(countryName) is { } country)
            WorldMap.Ground.SetColour(country, color);
    }
}
