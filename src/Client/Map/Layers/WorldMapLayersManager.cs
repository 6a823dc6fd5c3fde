using Game.Influence;
using Game.World.Records;

namespace Client.Map.Layers;

/// <inheritdoc cref="IWorldMapLayersManager"/>
public sealed class WorldMapLayersManager : BaseWorldMapView, IWorldMapLayersManager
{
    public event Action<WorldMapLayer>? OnChangedWorldMapLayer;

    public required IReadOnlyList<BaseWorldMapLayerView> WorldMapLayersViews { get; init; }

    public WorldMapLayer CurrentShowWorldMapLayer { get; private set; } = WorldMapLayer.Default;

    public override void Init()
    {
        foreach (var view in WorldMapLayersViews)
            view.Init();
    }

    public async Task GenerateWorldMapAsync(WorldData worldData)
    {
        if (GetWorldMapDefaultLayerView() is { } political)
            await political.UpdateWorldMapAsync(worldData);

        foreach (var layer in GetAllWorldMapSpheresOfInfluenceSpreadLayersViews())
            await layer.GenerateWorldMapAsync(worldData);
    }

    public void ShowWorldMapLayer(WorldMapLayer layer)
    {
        foreach (var view in WorldMapLayersViews)
        {
            if (view.GetWorldMapLayer() == layer)
                view.Show();
            else
                view.Hide();
        }

        CurrentShowWorldMapLayer = layer;
        OnChangedWorldMapLayer?.Invoke(layer);
    }

    public IWorldMapLayerView? GetWorldMapLayerView(WorldMapLayer layer) =>
        WorldMapLayersViews.FirstOrDefault(view => view.GetWorldMapLayer() == layer);

    public IWorldMapDefaultLayerView? GetWorldMapDefaultLayerView() => WorldMapLayersViews.OfType<IWorldMapDefaultLayerView>().FirstOrDefault();

    public IWorldMapSpheresOfInfluenceSpreadLayerView? GetWorldMapSpheresOfInfluenceSpreadLayerView(SphereOfInfluenceType spheresOfInfluenceType) =>
        GetAllWorldMapSpheresOfInfluenceSpreadLayersViews().Find(view => view.TargerSpheresOfInfluenceType == spheresOfInfluenceType);

    public List<IWorldMapSpheresOfInfluenceSpreadLayerView> GetAllWorldMapSpheresOfInfluenceSpreadLayersViews() =>
        [.. WorldMapLayersViews.Where(view => view.IsAlive).OfType<IWorldMapSpheresOfInfluenceSpreadLayerView>()];
}
