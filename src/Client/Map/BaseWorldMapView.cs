using Engine.Objects;
using Foundation.Services;

namespace Client.Map;

/// <summary>Shows one aspect of the world on the map.</summary>
public interface IWorldMapView
{
    GameMap WorldMap { get; }

    /// <summary>Draws the current state of the world. Called once, after it was loaded.</summary>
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
