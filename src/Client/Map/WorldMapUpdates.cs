using Client.Map.Layers;
using Engine.Objects;
using Foundation.Services;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Client.Map;

/// <summary>
/// Draws a new world on the map, and then keeps the colours of countries up to date when they are explored or change hands.
/// </summary>
public sealed partial class WorldMapUpdates : Component
{
    [Service] private IWorldDataManager _world;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldColorsManager _colors;
    [Service] private IWorldMapViewsManager _views;
    [Service] private IWorldMapLayersManager _layers;

    /// <summary>Called once, when the world stands.</summary>
    public async Task DrawWorld()
    {
        _views.Init();
        if (_world.GetCurrentWorldData() is { } world)
            await _layers.GenerateWorldMapAsync(world);

        _layers.ShowWorldMapLayer(WorldMapLayer.Default);
        _countries.OnPlayerColonizedCountry += Update;
        _countries.OnPlayerExploredCountry += Update;
        _countries.OnPlayerUnexploredCountry += Update;
        _colors.OnUpdatedPlayerColor += Update;
    }

    protected override void WhenDestroyed()
    {
        _countries.OnPlayerColonizedCountry -= Update;
        _countries.OnPlayerExploredCountry -= Update;
        _countries.OnPlayerUnexploredCountry -= Update;
        _colors.OnUpdatedPlayerColor -= Update;
    }

    private void Update(PlayerCountryData country, PlayerData previousOwner, PlayerData newOwner)
    {
        Update(country);

        // The last owner's empire has become smaller, which changes the colour of all that he still has.
        if (_countries.GetAllPlayerCountriesData(previousOwner.Key) is [var left, ..])
            Update(left);
    }

    private void Update(PlayerData player, PlayerCountryData country) => Update(country);

    private void Update(PlayerData player, PlayerColorData color)
    {
        _countries.GetAllPlayerCountriesData(player.Key).ForEach(Update);

        // On the map of faiths, the colour of his followers changes too, and they may live anywhere.
        foreach (var layer in _layers.GetAllWorldMapSpheresOfInfluenceSpreadLayersViews())
            layer.UpdateView();
    }

    private void Update(PlayerCountryData country)
    {
        _layers.GetWorldMapDefaultLayerView()?.UpdateWorldMapCountry(country);
        foreach (var layer in _layers.GetAllWorldMapSpheresOfInfluenceSpreadLayersViews())
            layer.UpdateWorldMapCountry(country);
    }
}
