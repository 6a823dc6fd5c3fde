using Engine.Objects;
using Foundation.Logging;
using Foundation.Time;

namespace Engine.Screens;

/// <summary>Knows which screens are open, and opens and closes them.</summary>
public interface IScreensManager
{
    event EventHandler<IScreen>? OnOpenedScreen;
    event EventHandler<IScreen>? OnClosedScreen;

    /// <summary>The open screens, in the order in which they opened.</summary>
    IReadOnlyList<IScreen> AllOpenedScreens { get; }

    Task ShowScreen(IScreen? screen);

    void CloseAllScreens();

    /// <summary>Closes all open screens of a type, derived ones included.</summary>
    void CloseAllScreens<T>()
        where T : IScreen;

    bool IsScreenOpened<T>()
        where T : IScreen;
}

/// <summary>
/// Manages the screens of one layer of the game. Any number may be open at once, and opening one never closes another. It listens to the
/// screens' own events, so a screen may also be opened directly.
/// </summary>
public class BaseScreenManager<TScreen> : Component, IScreensManager
    where TScreen : BaseScreen
{
    private readonly Dictionary<Type, TScreen> _byClass = [];

    public event EventHandler<IScreen>? OnOpenedScreen;
    public event EventHandler<IScreen>? OnClosedScreen;

    public List<TScreen> AllScreens { get; init; } = [];

    /// <summary>The open screens themselves, in the order in which they opened.</summary>
    public List<TScreen> AllOpenedScreens { get; } = [];

    IReadOnlyList<IScreen> IScreensManager.AllOpenedScreens => [.. AllOpenedScreens];

    /// <returns>The first screen of exactly this class, or null.</returns>
    public T? GetScreen<T>()
        where T : class, IScreen => _byClass.GetValueOrDefault(typeof(T)) as T;

    public T? GetScreen<T>(string key)
        where T : class, IScreen => AllScreens.OfType<T>().FirstOrDefault(screen => screen.Key == key);

    public T? GetScreen<T>(IUIGuid? guid)
        where T : class, IScreen =>
        guid == null ? null : AllScreens.Find(screen => ReferenceEquals(screen.Guid, guid) && screen.GetType() == typeof(T)) as T;

    public virtual async Task ShowScreen(IScreen? screen)
    {
        if (screen == null)
        {
            LoggingSystem.LogError($"{Owner.Name} Screen == null!");
            return;
        }

        await screen.OpenAsync();
    }

    public virtual void ShowScreen<T>()
        where T : class, IScreen => ShowScreen(GetScreen<T>()).Forget();

    public virtual void CloseScreen(IScreen? screen) => screen?.CloseAsync().Forget();

    public void CloseScreen<T>()
        where T : class, IScreen => CloseScreen(GetScreen<T>());

    public virtual void CloseAllScreens()
    {
        foreach (var screen in AllOpenedScreens.ToArray())
            CloseScreen(screen);
    }

    public void CloseAllScreens<T>()
        where T : IScreen
    {
        foreach (var screen in AllOpenedScreens.ToArray())
            if (screen is T)
                screen.CloseAsync().Forget();
    }

    public virtual bool IsScreenOpened<T>()
        where T : IScreen => _byClass.GetValueOrDefault(typeof(T))?.IsOpen == true;

    /// <summary>Takes over a screen that was built after the scene.</summary>
    protected void AddScreen(TScreen screen)
    {
        AllScreens.Add(screen);
        Follow(screen);
    }

    protected override void WhenCreated()
    {
        foreach (var screen in AllScreens)
            Follow(screen);

        AllOpenedScreens.Clear();
        AllOpenedScreens.AddRange(AllScreens.Where(screen => screen.IsOpen));
    }

    protected override void WhenDestroyed()
    {
        foreach (var screen in AllScreens)
        {
            screen.OnOpened -= Screen_OnOpened;
            screen.OnClosed -= Screen_OnClosed;
        }
    }

    private void Follow(TScreen screen)
    {
        // A screen that was added before the manager's start is found again there.
        if (!_byClass.ContainsValue(screen))
        {
            screen.OnOpened += Screen_OnOpened;
            screen.OnClosed += Screen_OnClosed;
            _byClass.TryAdd(screen.GetType(), screen);
        }
    }

    protected virtual void Screen_OnOpened(object? sender, IScreen screen)
    {
        if (screen is TScreen ours && !AllOpenedScreens.Contains(ours))
            AllOpenedScreens.Add(ours);
        OnOpenedScreen?.Invoke(this, screen);
    }

    protected virtual void Screen_OnClosed(object? sender, IScreen screen)
    {
        if (screen is TScreen ours)
            AllOpenedScreens.Remove(ours);
        OnClosedScreen?.Invoke(this, screen);
    }
}

/// <inheritdoc/>
public class BaseScreenManager : BaseScreenManager<BaseScreen>;
