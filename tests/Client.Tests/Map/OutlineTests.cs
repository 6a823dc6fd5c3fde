using Client.Map;
using Client.Map.Ground;
using Driver;
using Foundation.Values;

namespace Client.Tests.Map;

public sealed class OutlineTests
{
    [Fact]
    public void Lines_vanish_without_a_trace()
    {
        using var player = new Player();
        var map = new GameMap(World.Plan);
        player.Show(map);
        map.Camera.FlyTo(World.Country("France"), 0, 0.3f);
        player.Frame();
        using var before = player.Look();

        var outline = map.Ground.AddOutline(World.Country("France"), new OutlineStyle { Colour = Colour.Parse("#FF0000"), Glow = 10 });
        outline.IsShown = true;
        using var marked = player.Look();
        Assert.True(marked.Pixels.Count(pixel => pixel.Red > 200 && pixel.Green < 60) > 500);

        outline.IsShown = false;
        using var after = player.Look();
        Assert.Equal(before.Pixels, after.Pixels);
    }
}
