using Engine.Screens;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Game.Saving;
using Game.Session;

namespace Client.Shell;

/// <summary>Leads out of the world, into the menu or off the desktop. What can't be saved is thrown away only if the player says so.</summary>
public sealed class WayOut : IInitializable, IDisposable
{
    /// <summary>Above loading screens too.</summary>
    private const int Order = 1500;

    private IAutoSaveService _saves = null!;
    private IGameScenesManager _scenes = null!;
    private IGameKeyboardManager _keyboard = null!;
    private IApplication _application = null!;
    private Engine.Objects.Scenes _open = null!;
    private Canvas? _question;
    private bool _isDecided;

    public void Construct(IAutoSaveService saves, IGameScenesManager scenes, IGameKeyboardManager keyboard, IApplication application, Engine.Objects.Scenes open)
    {
        _saves = saves;
        _scenes = scenes;
        _keyboard = keyboard;
        _application = application;
        _open = open;
    }

    public void Initialize() => _application.OnQuitting += MayQuit;

    public void Dispose() => _application.OnQuitting -= MayQuit;

    /// <returns>False when the player stays, for now at least.</returns>
    public async Task<bool> LeaveToMenu()
    {
        if (!await MayLeave(() => LeaveToMenu().Forget()))
            return false;

        await _scenes.LoadSceneAsync(SceneType.MainMenu, isUseLoadingScene: true);
        return true;
    }

    private Task<bool> MayQuit() => MayLeave(_application.Quit);

    private async Task<bool> MayLeave(Action leave)
    {
        if (_isDecided || await _saves.SaveBeforeLeaving())
            return true;

        Ask(leave);
        return false;
    }

    private void Ask(Action leave)
    {
        _question?.Destroy();

        var again = new Button { Term = Terms.SaveAgain, Look = ButtonLook.Primary };
        var throwAway = new Button { Term = Terms.LeaveWithoutSaving };
        var frame = new PopUpFrame
        {
            TitleTerm = Terms.NotSaved,
            Content =
            [
                new Label { Term = Terms.NotSavedText, Style = Text.Muted, Lines = 0, Width = 460 },
                new Row { Gap = Theme.Gap, Along = Alignment.End, Children = [throwAway, again] },
            ],
            Components = [new InFront(), new TimeHold()],
        };
        _question = new Canvas { Order = Order, Children = [frame] };
        _open.Active?.Add(_question);
        _keyboard.AddEscAction(_question.Destroy, removeAutomatically: true);
        frame.OnClose += _question.Destroy;
        again.OnClick += () => Answer(isDecided: false, leave);
        throwAway.OnClick += () => Answer(isDecided: true, leave);
    }

    private void Answer(bool isDecided, Action leave)
    {
        _isDecided = isDecided;
        _question?.Destroy();
        leave();
    }
}
