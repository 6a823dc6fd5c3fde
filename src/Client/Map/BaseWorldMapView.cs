using Engine.Objects;
using Foundation.Services;

namespace Client.Map;

/// <summary>Shows one aspect of the world on the map.</summary>
public interface IWorldMapView
{
    GameMap WorldMap { get; }

    /// <summary>Draws what is there. Called once, when the world stands.</summary>
    void Init();
}

/// <inheritdoc cref="IWorldMapView"/>
public abstract partial class BaseWorldMapView : Component, IWorldMapView
{
    [Service] public GameMap WorldMap { get; private set; }

    public virtual void Init()
    {
    }
}
