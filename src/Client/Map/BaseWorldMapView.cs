using Engine.Objects;

namespace Client.Map;

/// <summary>Shows one aspect of the world on the map.</summary>
public interface IWorldMapView
{
    GameMap WorldMap { get; }

    /// <summary>Draws what is there. Called once, when the world stands.</summary>
    void Init();
}

/// <inheritdoc cref="IWorldMapView"/>
public abstract class BaseWorldMapView : Component, IWorldMapView
{
    public GameMap WorldMap { get; private set; } = null!;

    public void Construct(GameMap worldMap) => WorldMap = worldMap;

    public virtual void Init()
    {
    }
}
