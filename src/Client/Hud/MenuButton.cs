using System.Numerics;
using Client.Shell;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Time;
using Game.Saving;
using Game.Session;

namespace Client.Hud;

/// <summary>Leads from the world back to the menu. What has happened is saved first.</summary>
public sealed class MenuButton : Component
{
    private IAutoSaveService _saves = null!;
    private IGameScenesManager _scenes = null!;
    private IGameErrorService _errors = null!;

    public Button Button { get; } = new()
    {
        Icon = Icons.Settings,
        Look = ButtonLook.Tile,
        Anchors = Anchors.TopRight,
        Offset = new Vector2(-24, -20),
    };

    public void Construct(IAutoSaveService saves, IGameScenesManager scenes, IGameErrorService errors) => (_saves, _scenes, _errors) = (saves, scenes, errors);

    public static Widget Compose()
    {
        var menu = new MenuButton();
        menu.Button.Add(new TextTooltip { Term = Terms.MainMenu });
        menu.Button.Add(menu);
        return menu.Button;
    }

    protected override void WhenCreated() => Button.OnClick += () => Leave().Forget();

    private async Task Leave()
    {
        Button.Interactable = false;
        if (await _saves.SaveBeforeLeaving())
        {
            await _scenes.LoadSceneAsync(SceneType.MainMenu, isUseLoadingScene: true);
            return;
        }

        Button.Interactable = true;
        _errors.ShowError();
    }
}
