namespace Client.Map.Input;

/// <inheritdoc cref="IWorldCameraManager"/>
public sealed class WorldCameraManager : IWorldCameraManager
{
    public required IReadOnlyList<BaseWorldCameraHandler> Handlers { get; init; }

    public T? GetCameraHandler<T>()
        where T : class => Handlers.Where(handler => handler.IsAlive).OfType<T>().FirstOrDefault();
}
