using Game.Influence;
using Game.World.Records;

namespace Client.Map.Layers;

/// <summary>Switches between the layers of the map.</summary>
public interface IWorldMapLayersManager : IWorldMapView
{
    /// <summary>Raised also when the layer that was chosen is the one that was shown.</summary>
    event Action<WorldMapLayer>? OnChangedWorldMapLayer;

    WorldMapLayer CurrentShowWorldMapLayer { get; }

    /// <summary>Draws all layers of a new world, one after the other.</summary>
    Task GenerateWorldMapAsync(WorldData worldData);

    /// <param name="layer">One that nobody draws hides them all.</param>
    void ShowWorldMapLayer(WorldMapLayer layer);

    IWorldMapLayerView? GetWorldMapLayerView(WorldMapLayer layer);

    IWorldMapDefaultLayerView? GetWorldMapDefaultLayerView();

    IWorldMapSpheresOfInfluenceSpreadLayerView? GetWorldMapSpheresOfInfluenceSpreadLayerView(SphereOfInfluenceType spheresOfInfluenceType);

    List<IWorldMapSpheresOfInfluenceSpreadLayerView> GetAllWorldMapSpheresOfInfluenceSpreadLayersViews();
}
