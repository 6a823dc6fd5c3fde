using Engine.Input;
using Engine.Objects;
using Engine.Screens;
using Foundation.Services;
using Foundation.Time;

namespace Client.Shell;

/// <summary>Hears Escape. What was selected on the map comes first, then whatever lies on top.</summary>
public interface IGameKeyboardManager
{
    /// <summary>Escape was pressed, and nothing on the map wanted it.</summary>
    event Action? OnPausePressed;

    /// <summary>
    /// Lets the next Escape do this, before anything else that was added earlier. While something else lies in front, Escape belongs to
    /// that.
    /// </summary>
    /// <param name="action">A method of the object it is about: once that is gone, the action is forgotten.</param>
    /// <param name="removeAutomatically">Whether it serves only once. Else it stays until it is removed.</param>
    void AddEscAction(Action action, bool removeAutomatically);

    void RemoveEscAction(Action action);
}

/// <inheritdoc cref="IGameKeyboardManager"/>
public sealed class GameKeyboardManager : IGameKeyboardManager, ITickable
{
    private readonly List<(Action Run, bool IsRemovedAfter, SceneObject? Front)> _escapeActions = [];
    private Keyboard _keyboard = null!;
    private Foreground _foreground = null!;

    public event Action? OnPausePressed;

    public void Construct(Keyboard keyboard, Foreground foreground) => (_keyboard, _foreground) = (keyboard, foreground);

    public void AddEscAction(Action action, bool removeAutomatically) => _escapeActions.Add((action, removeAutomatically, _foreground.Top));

    public void RemoveEscAction(Action action)
    {
        var index = _escapeActions.FindLastIndex(entry => entry.Run == action);
        if (index >= 0)
            _escapeActions.RemoveAt(index);
    }

    public void Tick()
    {
        if (!_keyboard.WentDown(Key.Escape))
            return;

        _escapeActions.RemoveAll(static entry => entry.Run.Target is IMortal { IsAlive: false });

        // What came up while something lay in front of it, such as the card of a country behind a message, stands on the map once that is
        // gone.
        var last =
            _escapeActions.FindLastIndex(entry => (entry.Front is { } front && _foreground.Holds(front) ? front : null) == _foreground.Top);
        if (last < 0)
        {
            OnPausePressed?.Invoke();
            return;
        }

        var (run, isRemovedAfter, _) = _escapeActions[last];
        run();
        if (isRemovedAfter)
            RemoveEscAction(run);
    }
}

/// <summary>Closes what lies on top when the player presses Escape, and opens the game's menu when nothing does.</summary>
public sealed class GameInputHandler : IInitializable, IDisposable
{
    private IGameKeyboardManager _keyboard = null!;
    private IGameplayScreensManager _screens = null!;
    private IGameplayPopUpsManager _popUps = null!;

    public void Construct(IGameKeyboardManager keyboard, IGameplayScreensManager screens, IGameplayPopUpsManager popUps) =>
        (_keyboard, _screens, _popUps) = (keyboard, screens, popUps);

    public void Initialize() => _keyboard.OnPausePressed += GoBack;

    public void Dispose() => _keyboard.OnPausePressed -= GoBack;

    private void GoBack()
    {
        // A question belongs to the sheet behind it, so it never outlives that.
        if (_popUps.IsPopUpInFront)
            _popUps.CloseLastPopUp();
        else if (_screens.IsOpenedCanClosedInputScreens())
            _screens.CloseLastScreen();
        else if (_popUps.IsOpenedCanClosedInputPopUps())
            _popUps.CloseLastPopUp();
        else
            _screens.ShowMenuScreen().Forget();
    }
}

/// <summary>Escape in the main menu: it closes pop-ups first, since they always lie on top there.</summary>
public sealed class MenuInputHandler : IInitializable, IDisposable
{
    private IGameKeyboardManager _keyboard = null!;
    private IMainMenuScreensManager _screens = null!;
    private IPopUpsManager _popUps = null!;

    public void Construct(IGameKeyboardManager keyboard, IMainMenuScreensManager screens, IPopUpsManager popUps) =>
        (_keyboard, _screens, _popUps) = (keyboard, screens, popUps);

    public void Initialize() => _keyboard.OnPausePressed += GoBack;

    public void Dispose() => _keyboard.OnPausePressed -= GoBack;

    private void GoBack()
    {
        if (_popUps.AllOpenedPopUps.Any(popUp => popUp is IInputCanClosedUI))
            _popUps.CloseLastPopUp<IInputCanClosedUI>();
        else if (_screens.AllOpenedScreens.LastOrDefault(screen => screen is IInputCanClosedUI) is { } screen)
            screen.CloseAsync().Forget();
    }
}
