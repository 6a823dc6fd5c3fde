using System.Numerics;
using Client.Shell;
using Client.Views.Facts;
using Engine.Widgets;

namespace Client.Hud;

/// <summary>The resources that the player can spend, beside the way to the menu.</summary>
public static class Stock
{
    private const int FewestKindsInARow = 3;

    public static Panel Compose()
    {
        var me = new PlayerView();
        var kinds = new Grid { Cell = new Vector2(76, 28), Margin = new Edges(12, 0, 0, 0) };

        // Always two rows, so that the box doesn't jump when a new kind comes.
        me.Follow(PlayerFacts.Resources, all => kinds.Columns = Math.Max(((all?.Count ?? 0) + 1) / 2, FewestKindsInARow));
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
                        me.ShowEach(PlayerFacts.Resources, kinds, resource => new ResourceCount(resource, isStock: true)),
                        MenuButton.Compose(),
                    ],
                },
            ],
            Components = [me],
        };
    }
}
