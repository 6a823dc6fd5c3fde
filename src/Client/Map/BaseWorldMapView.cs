using Engine.Objects;

namespace Client.Map;

/// <inheritdoc cref="IWorldMapView"/>
public abstract class BaseWorldMapView : Component, IWorldMapView
{
    public GameMap WorldMap { get; private set; } = null!;

    public void Construct(GameMap worldMap) => WorldMap = worldMap;

    public virtual void Init()
    {
    }
}
