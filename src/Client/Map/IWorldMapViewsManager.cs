using Client.Map.Layers;
using Client.Map.Outlines;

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

    /// <summary>Lets the player see the country that is attacked. Done when the camera has arrived.</summary>
    /// <param name="countryName1">The attacker, if there is one; the camera goes to the other.</param>
    Task FlyToBetweenCountries(string? countryName1, string countryName2);

    void FlyTo(System.Numerics.Vector2 position, float duration, float zoomLevel);

    /// <summary>Takes the light from the country under the pointer.</summary>
    void HideCountryRegionHighlights();

    /// <returns>The first view of this type, or null.</returns>
    T? GetWorldMapView<T>()
        where T : class;
}
