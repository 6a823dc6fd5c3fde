using Foundation.Values;

namespace Client.Map.Layers;

/// <inheritdoc cref="IWorldCountriesProvinciesView"/>
public sealed class WorldCountriesProvinciesView : BaseWorldMapView, IWorldCountriesProvinciesView
{
    public void ShowCountriesProvinciesSurfaces() => WorldMap.Ground.ShowsProvinces = true;

    public void HideCountriesProvinciesSurfaces() => WorldMap.Ground.ShowsProvinces = false;

    public void SetCountryProvinceSurface(string countryName, int worldProvinceIndex, Colour color)
    {
        var provinces = WorldMap.World.Provinces;
        if (worldProvinceIndex >= 0 && worldProvinceIndex < provinces.Count && provinces[worldProvinceIndex].Country.Name == countryName)
            WorldMap.Ground.SetColour(provinces[worldProvinceIndex], color);
    }

    public void SetCountryAllProvincesSurfaces(string countryName, Colour color)
    {
        foreach (var province in WorldMap.World.Find(countryName)?.Provinces ?? [])
            WorldMap.Ground.SetColour(province, color);
    }
}
