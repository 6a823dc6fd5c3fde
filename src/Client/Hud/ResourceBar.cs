using System.Numerics;
using Client.Shell;
using Client.Views.Facts;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Game.Economy.Resources;

namespace Client.Hud;

/// <summary>The resources that the player can spend, beside the way to the menu.</summary>
public static class ResourceBar
{
    /// <summary>Keeps the width of the bar while the player has few kinds of resources.</summary>
    private const int FewestKindsInARow = 3;

    public static Panel Compose()
    {
        var me = new PlayerView();
        var kinds = new Grid { Cell = new Vector2(76, 28), Margin = new Edges(12, 0, 0, 0) };

        // Always two rows, so that the box doesn't jump when a new kind comes.
        me.Follow(PlayerFacts.Resources, all => kinds.Columns = Math.Max(((all?.Count ?? 0) + 1) / 2, FewestKindsInARow));
        var stock = new Widget
        {
            Children = [me.ShowEach(PlayerFacts.Resources, kinds, static resource => new ResourceCount(resource, isStock: true))],
        };
        return new Panel
        {
            MinSize = new Vector2(0, 60),
            Padding = new Edges(10, 8),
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
