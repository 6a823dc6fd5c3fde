using Client.Shell;
using Client.Views.Facts;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Services;

namespace Client.Hud;

/// <summary>How much of the world the player has won, below his flag. A click shows who holds the rest.</summary>
public sealed partial class ShareOfWorldButton : Component
{
    [Service] private IGameplayScreensManager _screens;
    [Service] private WorldSources _world;

    public static Button Compose()
    {
        var me = new PlayerView();
        return new SignButton(new("icons/world"), me.Show(PlayerFacts.ShareOfWorld, new Label { Style = Text.Small }))
        {
            Components = [me, new ShareOfWorldButton()],
        };
    }

    protected override void WhenCreated()
    {
        ((Button)Owner).OnClick += _screens.ShowWorldChartScreen;
        Owner.Add(new TextTooltip { Ask = () => PlayerFacts.AboutVictory.Read(_world, _world.Me) ?? "" });
    }
}
