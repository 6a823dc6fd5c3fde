namespace Client.Map.Input;

/// <inheritdoc cref="IWorldMouseManager"/>
public sealed class WorldMouseManager : IWorldMouseManager
{
    public required IReadOnlyList<BaseWorldMouseHandler> Handlers { get; init; }

    public T? GetMouseHandler<T>()
        where T : class => Handlers.Where(handler => handler.IsAlive).OfType<T>().FirstOrDefault();

    public IWorldMapCountryMouseInputHandler? GetWorldMapCountryMouseInputHandler() => GetMouseHandler<IWorldMapCountryMouseInputHandler>();
}
