namespace Client.Map;

/// <summary>Shows one aspect of the world on the map.</summary>
public interface IWorldMapView
{
    GameMap WorldMap { get; }

    /// <summary>Draws what is there. Called once, when the world stands.</summary>
    void Init();
}
