namespace Engine.Screens;

/// <summary>A screen or panel that opens and closes as a whole.</summary>
public interface IScreen
{
    event EventHandler<IScreen>? OnOpened;
    event EventHandler<IScreen>? OnClosed;

    string Key { get; }

    IUIGuid? Guid { get; }

    Task OpenAsync(CancellationToken token = default);

    Task CloseAsync(CancellationToken token = default);

    bool IsOpen { get; }
}
