using Client.Shell;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Services;
using Foundation.Time;

namespace Client.Hud;

/// <summary>Opens the game's menu.</summary>
public sealed partial class MenuButton : Component
{
    [Service] private IGameplayScreensManager _screens;

    public Button Button { get; } = new()
    {
        Icon = Icons.Settings,
        Look = ButtonLook.Plain with { Height = 46, IconSize = 30 },
    };

    public static Widget Compose()
    {
        var menu = new MenuButton();
        menu.Button.Add(new TextTooltip { Term = Terms.GameMenu });
        menu.Button.Add(menu);
        return menu.Button;
    }

    protected override void WhenCreated() => Button.OnClick += () => _screens.ShowMenuScreen().Forget();
}
