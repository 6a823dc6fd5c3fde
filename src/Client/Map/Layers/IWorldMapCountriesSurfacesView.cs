using Foundation.Values;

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
