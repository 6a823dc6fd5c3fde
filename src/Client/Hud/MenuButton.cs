using Client.Shell;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Time;

namespace Client.Hud;

/// <summary>Opens the game's menu.</summary>
public sealed class MenuButton : Component
{
    private IGameplayScreensManager _screens = null!;

    public Button Button { get; } = new()
    {
        Icon = Icons.Settings,
        Look = ButtonLook.Plain with { Height = 46, IconSize = 30 },
    };

    public void Construct(IGameplayScreensManager screens) => _screens = screens;

    public static Widget Compose()
    {
        var menu = new MenuButton();
        menu.Button.Add(new TextTooltip { Term = Terms.GameMenu });
        menu.Button.Add(menu);
        return menu.Button;
    }

    protected override void WhenCreated() => Button.OnClick += () => _screens.ShowMenuScreen().Forget();
}
