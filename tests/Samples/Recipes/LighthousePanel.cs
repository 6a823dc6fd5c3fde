using Client.Views;
using Client.Views.Facts;
using Engine.Widgets;
using Game.World.Records;

namespace Samples.Recipes;

/// <summary>What can be known about the lighthouses of a player.</summary>
public static class LighthouseFacts
{
    public static readonly Figure<PlayerData> Count = new(
        (world, _) => world.Get<Lighthouses>().Count, Figures.Whole, News.PublicBuildings);
}

/// <summary>Counts the player's lighthouses beside the map.</summary>
public static class LighthousePanel
{
    public static Panel Compose()
    {
        var me = new PlayerView();
        return new Panel
        {
            Padding = new Edges(12, 8),
            Components = [me],
            Children = [me.Show(LighthouseFacts.Count, new Label { Style = Text.Figure })],
        };
    }
}
