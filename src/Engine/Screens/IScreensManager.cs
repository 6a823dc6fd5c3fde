namespace Engine.Screens;

/// <summary>Knows which screens are open, and opens and closes them.</summary>
public interface IScreensManager
{
    event EventHandler<IScreen>? OnOpenedScreen;
    event EventHandler<IScreen>? OnClosedScreen;

    /// <summary>The open screens as they are now, in the order in which they opened.</summary>
    IReadOnlyList<IScreen> AllOpenedScreens { get; }

    Task ShowScreen(IScreen? screen);

    void CloseAllScreens();

    /// <summary>Closes all open screens of a type, derived ones included.</summary>
    void CloseAllScreens<T>()
        where T : IScreen;

    bool IsScreenOpened<T>()
        where T : IScreen;
}
