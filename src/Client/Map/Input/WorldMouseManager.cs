using Engine.Objects;

namespace Client.Map.Input;

/// <summary>Finds the component that handles the mouse on the map.</summary>
public interface IWorldMouseManager
{
    /// <returns>The first of this type that still exists, or null.</returns>
    T? GetMouseHandler<T>()
        where T : class;

    IWorldMapCountryMouseInputHandler? GetWorldMapCountryMouseInputHandler();
}

/// <inheritdoc cref="IWorldMouseManager"/>
public sealed class WorldMouseManager : IWorldMouseManager
{
    public required IReadOnlyList<BaseWorldMouseHandler> Handlers { get; init; }

    public T? GetMouseHandler<T>()
        where T : class => Handlers.Where(handler => handler.IsAlive).OfType<T>().FirstOrDefault();

    public IWorldMapCountryMouseInputHandler? GetWorldMapCountryMouseInputHandler() => GetMouseHandler<IWorldMapCountryMouseInputHandler>();
}

/// <summary>Makes sense of what the mouse does on the map.</summary>
public interface IWorldMouseHandler;

/// <inheritdoc cref="IWorldMouseHandler"/>
public abstract class BaseWorldMouseHandler : Component, IWorldMouseHandler;
