/*
 * Holds the views of all map layers and makes the chosen one visible while it hides the others.
 * Init prepares the views, GenerateWorldMapAsync colours the political one for a new world, and
 * ShowWorldMapLayer then does each switch and tells the listeners. The getters search the same
 * list by layer, by type or by kind of influence.
 */
using Game.Influence;
using Game.World.Records;

namespace Client.Map.Layers;

/// <summary>What the colours of the map tell.</summary>
public enum WorldMapLayer
{
    None = -1,

    /// <summary>The owner of each country.</summary>
    Default = 0,

    Religions = 1,
    Culture = 2,
    Bussines = 3,
}

/// <summary>Switches between the layers of the map.</summary>
public interface IWorldMapLayersManager : IWorldMapView
{
    /// <summary>Also raised when the chosen layer was shown already.</summary>
    event Action<WorldMapLayer>? OnChangedWorldMapLayer;

    WorldMapLayer CurrentShowWorldMapLayer { get; }

    /// <summary>Draws a new world. The other layers are drawn when they are first shown.</summary>
    Task GenerateWorldMapAsync(WorldData worldData);

    /// <param name="layer">An unknown one hides them all.</param>
    void ShowWorldMapLayer(WorldMapLayer layer);

    IWorldMapLayerView? GetWorldMapLayerView(WorldMapLayer layer);

    IWorldMapDefaultLayerView? GetWorldMapDefaultLayerView();

    IWorldMapSpheresOfInfluenceSpreadLayerView? GetWorldMapSpheresOfInfluenceSpreadLayerView(SphereOfInfluenceType spheresOfInfluenceType);

    List<IWorldMapSpheresOfInfluenceSpreadLayerView> GetAllWorldMapSpheresOfInfluenceSpreadLayersViews();
}

/// <inheritdoc cref="IWorldMapLayersManager"/>
public sealed class WorldMapLayersManager : BaseWorldMapView, IWorldMapLayersManager
{
    public event Action<WorldMapLayer>? OnChangedWorldMapLayer;

    public required IReadOnlyList<BaseWorldMapLayerView> WorldMapLayersViews { get; init; }

    /// <summary>
    /// Starts as Default before any view has been shown; only ShowWorldMapLayer changes it.
    /// </summary>
    public WorldMapLayer CurrentShowWorldMapLayer { get; private set; } = WorldMapLayer.Default;

    public override void Init()
    {
        foreach (var view in WorldMapLayersViews)
            view.Init();
    }

    public async Task GenerateWorldMapAsync(WorldData worldData)
    {
        // Without a political view in the list, this ends at once and draws nothing.
        if (GetWorldMapDefaultLayerView() is { } political)
            await political.UpdateWorldMapAsync(worldData);
    }

    public void ShowWorldMapLayer(WorldMapLayer layer)
    {
        // Views are called in the order of the list, so the Hide of a later one runs after the
        // Show of the chosen one. Where both set the same switch on the ground, the later call
        // wins.
        foreach (var view in WorldMapLayersViews)
        {
            if (view.GetWorldMapLayer() == layer)
                view.Show();
            else
                view.Hide();
        }

        CurrentShowWorldMapLayer = layer;

        // There, the flags of faiths need the room.
        WorldMap.Room.IsPeaceful = layer == WorldMapLayer.Religions;
        // Comes last, so listeners already find the new layer in CurrentShowWorldMapLayer and the
        // views switched.
        OnChangedWorldMapLayer?.Invoke(layer);
    }

    /// <summary>
    /// Null if no view draws the layer. If two did, this would give the first, though
    /// ShowWorldMapLayer shows both.
    /// </summary>
    public IWorldMapLayerView? GetWorldMapLayerView(WorldMapLayer layer) =>
        WorldMapLayersViews.FirstOrDefault(view => view.GetWorldMapLayer() == layer);

    public IWorldMapDefaultLayerView? GetWorldMapDefaultLayerView() =>
        WorldMapLayersViews.OfType<IWorldMapDefaultLayerView>().FirstOrDefault();

    public IWorldMapSpheresOfInfluenceSpreadLayerView? GetWorldMapSpheresOfInfluenceSpreadLayerView(
        SphereOfInfluenceType spheresOfInfluenceType) =>
        GetAllWorldMapSpheresOfInfluenceSpreadLayersViews().Find(view => view.TargerSpheresOfInfluenceType == spheresOfInfluenceType);

    /// <summary>
    /// Builds a new list on each call, so callers may change it without touching the views held
    /// here.
    /// </summary>
    public List<IWorldMapSpheresOfInfluenceSpreadLayerView> GetAllWorldMapSpheresOfInfluenceSpreadLayersViews() =>
        [.. WorldMapLayersViews.Where(view => view.IsAlive).OfType<IWorldMapSpheresOfInfluenceSpreadLayerView>()];
}
