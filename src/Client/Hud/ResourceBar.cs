using System.Numerics;
using Client.Views;
using Client.Views.Facts;
using Engine.Widgets;
using Game.Economy.Resources;

namespace Client.Hud;

/// <summary>The resources that the player can spend, beside the way to the menu.</summary>
public static class ResourceBar
{
    /// <summary>Keeps the width of the bar while the player has few kinds of resources.</summary>
    private const int FewestKindsInARow = 3;

    /// <summary>Units of the screen: a sign with its gap to the next number, and one figure of that number.</summary>
    private const float SignWidth = 42;
    private const float FigureWidth = 13;
    private const float LeastWidth = 76;

    public static Panel Compose()
    {
        var me = new PlayerView();
        var kinds = new Grid { Margin = new Edges(12, 0, 0, 0) };
        me.Follow(PlayerFacts.Resources, all =>
        {
            // Always two rows, so that the box doesn't jump when a new kind comes.
            kinds.Columns = Math.Max(((all?.Count ?? 0) + 1) / 2, FewestKindsInARow);

            // The longest number makes room for all: it would seem to belong to the next sign if it touched that one.
            var figures = all?.Select(static resource => Figures.Whole(resource.Count).Length).DefaultIfEmpty().Max() ?? 0;
            kinds.Cell = new Vector2(Math.Max(SignWidth + figures * FigureWidth, LeastWidth), 28);
        });
        var stock = new Widget
        {
            Children = [me.ShowEach(PlayerFacts.Resources, kinds, static resource => new ResourceCount(resource, isStock: true))],
        };
        return new Panel
        {
            Height = UpperEdge.PanelHeight,
            Padding = new Edges(10, 0),
            Children =
            [
                new Row
                {
                    Gap = 12,
                    Children =
                    [
                        stock,
                        MenuButton.Compose(),
                    ],
                },
            ],
            Components = [me, new BasicTutorialActivitySwitcher { Targets = [stock] }],
        };
    }
}
