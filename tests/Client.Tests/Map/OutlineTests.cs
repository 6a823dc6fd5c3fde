using Client.Map;
using Client.Map.Ground;
using Driver;
using Foundation.Values;

namespace Client.Tests.Map;

public sealed class OutlineTests
{
    [Fact]
    public void Lines_and_sweeping_colours_vanish_without_a_trace()
    {
        using var player = new Player();
        var map = new GameMap(World.Plan);
        player.Show(map);
        map.Camera.FlyTo(World.Country("France"), 0, 0.3f);
        player.Frame();
        using var before = player.Look();

        var outline = map.Ground.AddOutline(World.Country("France"), new OutlineStyle { Colour = Colour.Parse("#FF0000"), Glow = 10 });
        outline.IsShown = true;
        var fill = map.Ground.AddFill(World.Country("France"));
        (fill.Colour, fill.Angle) = (Colour.Parse("#00FF00"), 90);
        fill.Fill = 0.5f;
        using var marked = player.Look();
        Assert.True(marked.Pixels.Count(pixel => pixel.Red > 200 && pixel.Green < 60) > 500);

        // At 90 degrees it comes from the left.
        var green = marked.Pixels
            .Index()
            .Where(pixel => pixel.Item is { Green: > 200, Red: < 60 })
            .Select(pixel => pixel.Index % marked.Width)
            .ToList();
        Assert.True(green.Count > 3000);
        Assert.True(green.Count(column => column < marked.Width / 2) > green.Count * 0.9);

        outline.IsShown = false;
        map.Ground.RemoveFill(fill);
        using var after = player.Look();
        Assert.Equal(before.Pixels, after.Pixels);
    }
}
