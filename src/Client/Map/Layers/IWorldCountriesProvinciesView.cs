using Foundation.Values;

namespace Client.Map.Layers;

/// <summary>The colours of single provinces, with the borders between them.</summary>
public interface IWorldCountriesProvinciesView : IWorldMapView
{
    void ShowCountriesProvinciesSurfaces();

    void HideCountriesProvinciesSurfaces();

    /// <param name="worldProvinceIndex">The province's number among all provinces of the world.</param>
    void SetCountryProvinceSurface(string countryName, int worldProvinceIndex, Colour color);

    void SetCountryAllProvincesSurfaces(string countryName, Colour color);
}
