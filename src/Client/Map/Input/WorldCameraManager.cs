using Engine.Objects;

namespace Client.Map.Input;

/// <summary>Finds the component that moves the camera of the map.</summary>
public interface IWorldCameraManager
{
    /// <returns>The first of this type that still exists, or null.</returns>
    T? GetCameraHandler<T>()
        where T : class;
}

/// <inheritdoc cref="IWorldCameraManager"/>
public sealed class WorldCameraManager : IWorldCameraManager
{
    public required IReadOnlyList<BaseWorldCameraHandler> Handlers { get; init; }

    public T? GetCameraHandler<T>()
        where T : class => Handlers.Where(handler => handler.IsAlive).OfType<T>().FirstOrDefault();
}

/// <summary>Moves the camera of the map in one way.</summary>
public interface IWorldCameraHandler;

/// <inheritdoc cref="IWorldCameraHandler"/>
public abstract class BaseWorldCameraHandler : Component, IWorldCameraHandler;
