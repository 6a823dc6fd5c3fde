using Client.Shell;
using Client.Views.Facts;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Values;

namespace Client.Hud;

/// <summary>How much of the world the player has won, below his flag, and whose friendship he could win next. A click shows who holds the rest.</summary>
public sealed class ShareOfWorldButton : Component
{
    private IGameplayScreensManager _screens = null!;

    public void Construct(IGameplayScreensManager screens) => _screens = screens;

    public static Button Compose()
    {
        var me = new PlayerView();
        return new Button
        {
            Look = ButtonLook.PanelCard,
            Padding = new Edges(14, 6),
            Children =
            [
                new Row
                {
                    Gap = 8,
                    Children =
                    [
                        new Image { Picture = new Picture("icons/world"), Width = 22, Height = 22, Tint = Theme.Gold },
                        new Column
                        {
                            Children =
                            [
                                me.Show(PlayerFacts.ShareOfWorld, new Label { Style = Text.Small }),
                                me.ShowIf(PlayerFacts.NextAlly, me.Show(PlayerFacts.NextAlly, new Label { Style = Text.Small with { Colour = Theme.Good } })),
                            ],
                        },
                    ],
                },
            ],
            Components = [me, new TextTooltip { Term = Terms.ShareOfWorldAbout }, new ShareOfWorldButton()],
        };
    }

    protected override void WhenCreated() => ((Button)Owner).OnClick += _screens.ShowWorldChartScreen;
}
