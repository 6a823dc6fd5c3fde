using System.Numerics;
using Client.Map.Layers;
using Foundation.Logging;
using Foundation.Time;
using Geography;

namespace Client.Map;

/// <summary>The way to everything that is shown on the map.</summary>
public interface IWorldMapViewsManager : IWorldMapView
{
    IWorldMapLayersManager? WorldMapLayersManager { get; }

    IWorldMapCountriesOutlineView? WorldMapCountriesOutlineView { get; }

    /// <summary>Flies to a country as close as its size allows.</summary>
    void FlyToCountry(int countryIndex);

    /// <inheritdoc cref="FlyToCountry(int)"/>
    void FlyToCountry(string countryName);

    void FlyToCountry(string countryName, float zoomLevel);

    void FlyTo(System.Numerics.Vector2 position, float duration, float zoomLevel);

    /// <summary>Takes the light from the country under the pointer.</summary>
    void HideCountryRegionHighlights();

    /// <returns>The first view of this type, or null.</returns>
    T? GetWorldMapView<T>()
        where T : class;
}

/// <inheritdoc cref="IWorldMapViewsManager"/>
public sealed class WorldMapViewManager : BaseWorldMapView, IWorldMapViewsManager
{
    /// <summary>In the order in which they are prepared and searched.</summary>
    public required IReadOnlyList<BaseWorldMapView> WorldMapViews { get; init; }

    public IWorldMapLayersManager? WorldMapLayersManager => GetWorldMapView<IWorldMapLayersManager>();

    public IWorldMapCountriesOutlineView? WorldMapCountriesOutlineView => GetWorldMapView<IWorldMapCountriesOutlineView>();

    public IWorldMapCountriesSurfacesView? WorldMapCountriesSurfacesView => GetWorldMapView<IWorldMapCountriesSurfacesView>();

    public IWorldCountriesProvinciesView? WorldCountriesProvinciesView => GetWorldMapView<IWorldCountriesProvinciesView>();

    public override void Init()
    {
        foreach (var view in WorldMapViews)
        {
            try
            {
                view.Init();
            }
            catch (Exception failure)
            {
                // The other views must still be shown.
                LoggingSystem.LogError($"{view.GetType().Name} doesn't show on the map.");
                LoggingSystem.LogException(failure);
            }
        }

        ShowDefaultLayer().Forget();
    }

    public void FlyToCountry(int countryIndex) => WorldMap.Camera.FlyTo(WorldMap.World.Countries[countryIndex]).Forget();

    public void FlyToCountry(string countryName)
    {
        if (Find(countryName) is { } country)
            WorldMap.Camera.FlyTo(country).Forget();
    }

    public void FlyToCountry(string countryName, float zoomLevel)
    {
        if (Find(countryName) is { } country)
            WorldMap.Camera.FlyTo(country, MapCamera.CountryFlight, zoomLevel).Forget();
    }

    public void FlyTo(Vector2 position, float duration, float zoomLevel) => WorldMap.Camera.FlyTo(position, duration, zoomLevel).Forget();

    public void HideCountryRegionHighlights() => WorldMap.Ground.HideOutlines();

    public T? GetWorldMapView<T>()
        where T : class
    {
        foreach (var view in WorldMapViews)
        {
            if (view is T found)
                return found;
        }

        return null;
    }

    private async Task ShowDefaultLayer()
    {
        await Frames.Next();
        WorldMapLayersManager?.ShowWorldMapLayer(WorldMapLayer.Default);
    }

    private MapCountry? Find(string name)
    {
        var country = WorldMap.World.Find(name);
        if (country is null)
            LoggingSystem.LogWarning($"The map has no country '{name}', so the camera stays where it is.");

        return country;
    }
}
