using Driver;
using Engine.Widgets;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Tests.Widgets;

public sealed class BoxTests : IDisposable
{
    private readonly Player _player = new(1920, 1080);

    public void Dispose() => _player.Dispose();

    [Theory]
    [InlineData(600, 400)]
    [InlineData(600, 24)]
    [InlineData(40, 24)]
    public void A_box_of_any_size_has_the_shadow_and_the_shades_that_it_has_upside_down(int width, int height)
    {
        var style = new BoxStyle
        {
            Fill = Colour.Black.WithOpacity(0.3f),
            FillBelow = Colour.Clear,
            Radius = 8,
            Shadow = new Shadow(24, 0, Colour.Black),
        };
        var box = new Box { Style = style, Width = width, Height = height, Anchors = Anchors.Centre };
        _player.Show(new Canvas { Children = [new Block(SKColors.White), box] });
        using var upright = _player.Look();
        box.Style = style with { Fill = Colour.Clear, FillBelow = style.Fill };
        box.LocalRotation = 180;
        using var turned = _player.Look();

        // A shade more or less comes from rounding.
        for (var x = 960 - width / 2 - 40; x < 960 + width / 2 + 40; x++)
            for (var y = 540 - height / 2 - 40; y < 540 + height / 2 + 40; y++)
                Assert.InRange(upright.GetPixel(x, y).Red - turned.GetPixel(x, y).Red, -3, 3);

        Assert.True(upright.GetPixel(960 - width / 2 - 5, 540).Red < 240);
    }
}
