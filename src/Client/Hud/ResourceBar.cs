using Client.Views.Facts;
using Engine.Widgets;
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
        var kinds = new Grid { Margin = new Edges(12, 0, 0, 0) };
        me.Follow(PlayerFacts.Resources, all =>
        {
            // Always two rows, so that the box doesn't jump when a new kind comes.
            kinds.Columns = Math.Max(((all?.Count ?? 0) + 1) / 2, FewestKindsInARow);
            kinds.Cell = ResourceCount.RoomForEach(all);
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
