namespace Client.Map.Layers;

/// <summary>One way to colour the map.</summary>
public interface IWorldMapLayerView
{
    bool IsShowed { get; }

    void Show();

    void Hide();

    void UpdateView();

    WorldMapLayer GetWorldMapLayer();

    int GetWorldMapLayerIndex();
}
