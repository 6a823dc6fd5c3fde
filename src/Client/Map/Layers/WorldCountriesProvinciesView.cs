using Foundation.Values;

namespace Client.Map.Layers;

/// <summary>The colours of single provinces, with the borders between them.</summary>
public interface IWorldCountriesProvinciesView : IWorldMapView
{
    void ShowCountriesProvinciesSurfaces();

    void HideCountriesProvinciesSurfaces();

    /// <param name="worldProvinceIndex">The province's number among all provinces of the world.</param>
    /// <param name="ruler">Its number on the ground. Clear lines part the lands of two of them.</param>
    void SetCountryProvinceSurface(string countryName, int worldProvinceIndex, Colour color, int ruler = 0);

    void SetCountryAllProvincesSurfaces(string countryName, Colour color);
}

/// <inheritdoc cref="IWorldCountriesProvinciesView"/>
public sealed class WorldCountriesProvinciesView : BaseWorldMapView, IWorldCountriesProvinciesView
{
    public void ShowCountriesProvinciesSurfaces() => WorldMap.Ground.ShowsProvinces = true;

    public void HideCountriesProvinciesSurfaces() => WorldMap.Ground.ShowsProvinces = false;

    public void SetCountryProvinceSurface(string countryName, int worldProvinceIndex, Colour color, int ruler = 0)
    {
        var provinces = WorldMap.World.Provinces;
        if (worldProvinceIndex >= 0 && worldProvinceIndex < provinces.Count && provinces[worldProvinceIndex].Country.Name == countryName)
            WorldMap.Ground.SetColour(provinces[worldProvinceIndex], color, ruler);
    }

    public void SetCountryAllProvincesSurfaces(string countryName, Colour color)
    {
        foreach (var province in WorldMap.World.Find(countryName)?.Provinces ?? [])
            WorldMap.Ground.SetColour(province, color);
    }
}
