using Engine.Input;
using Engine.Objects;
using Engine.Screens;
using Foundation.Services;
using Foundation.Time;

namespace Client.Shell;

/// <summary>Handles Escape. A selection on the map comes first, then whatever lies on top.</summary>
public interface IGameKeyboardManager
{
    /// <summary>Escape was pressed, and nothing on the map has used it.</summary>
    event Action? OnPausePressed;

    /// <summary>
    /// The next Escape calls this action before all earlier ones. While something else lies in front, Escape belongs to that.
    /// </summary>
    /// <param name="action">A method of the object it is about: once that is destroyed, the action is dropped.</param>
    /// <param name="removeAutomatically">Whether it serves only once. Otherwise it stays until it is removed.</param>
    void AddEscAction(Action action, bool removeAutomatically);

    void RemoveEscAction(Action action);
}

/// <inheritdoc cref="IGameKeyboardManager"/>
public sealed partial class GameKeyboardManager : IGameKeyboardManager, ITickable
{
    private readonly List<(Action Run, bool IsRemovedAfter, SceneObject? Front)> _escapeActions = [];
    [Service] private Keyboard _keyboard;
    [Service] private Foreground _foreground;

    public event Action? OnPausePressed;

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

        // An action that was added while something lay in front, such as for the card of a country behind a message, belongs to the map
        // once that is gone.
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

/// <summary>Closes what lies on top when Escape is pressed, and opens the game's menu when there is nothing to close.</summary>
public sealed partial class GameInputHandler : IInitializable, IDisposable
{
    [Service] private IGameKeyboardManager _keyboard;
    [Service] private IGameplayScreensManager _screens;
    [Service] private IGameplayPopUpsManager _popUps;

    public void Initialize() => _keyboard.OnPausePressed += GoBack;

    public void Dispose() => _keyboard.OnPausePressed -= GoBack;

    private void GoBack()
    {
        // A question belongs to the sheet behind it, so it is closed first.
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
public sealed partial class MenuInputHandler : IInitializable, IDisposable
{
    [Service] private IGameKeyboardManager _keyboard;
    [Service] private IMainMenuScreensManager _screens;
    [Service] private IPopUpsManager _popUps;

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
