using System.Numerics;
using Client.Shell;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Time;

namespace Client.Hud;

/// <summary>Leads from the world back to the menu.</summary>
public sealed class MenuButton : Component
{
    private WayOut _wayOut = null!;

    public Button Button { get; } = new()
    {
        Icon = Icons.Settings,
        Look = ButtonLook.Tile,
        Anchors = Anchors.TopRight,
        Offset = new Vector2(-24, -20),
    };

    public void Construct(WayOut wayOut) => _wayOut = wayOut;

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
        Button.Interactable = !await _wayOut.LeaveToMenu();
    }
}
