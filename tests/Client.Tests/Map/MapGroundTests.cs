using System.Numerics;
using Client.Map;
using Client.Map.Ground;
using Driver;
using Engine.Widgets;
using Foundation.Values;
using Geography;

namespace Client.Tests.Map;

public sealed class MapGroundTests
{
    /// <summary>A single wrong row would run over half the screen, so places all over the world are looked at, at many zooms.</summary>
    [Theory]
    [InlineData(0, 27, 400)]
    [InlineData(20, 50, 90)]
    [InlineData(15, 55, 41.3f)]
    [InlineData(25, 45, 17)]
    [InlineData(-75, 15, 60)]
    [InlineData(120, 10, 73)]
    [InlineData(35, 0, 9.2f)]
    [InlineData(4, 43, 48.87f)]
    public void Every_country_has_its_colour_wherever_the_map_shows_it(float x, float y, float height)
    {
        using var player = new Player();
        var map = new GameMap(World.Plan);
        foreach (var country in map.World.Countries)
            map.Ground.SetColour(country, ColourOf(country));

        player.Show(map);
        map.Camera.FlyTo(new Vector2(x, y), 0, height / 200);
        player.Frame();
        using var picture = player.Look();

        // Simplified borders may stray by a pixel, but never over a longer way.
        const int step = 5;
        const int longest = 30 / step;
        var owners = map.World.Countries.ToDictionary(ColourOf);
        var pixels = picture.Pixels;
        for (var row = 0; row < picture.Height; row++)
        {
            var wrong = 0;
            for (var column = 2; column < picture.Width; column += step)
            {
                var place = map.Camera.ToMap(new Vector2(column + 0.5f, picture.Height - row - 0.5f) * 1.5f);
                var pixel = pixels[row * picture.Width + column];
                var colour = new Colour(pixel.Red, pixel.Green, pixel.Blue);
                var isWrong = owners.TryGetValue(colour, out var shown) ? shown != map.World.CountryAt(place)
                    : colour == Theme.BareLand && map.World.IsWater(place);
                wrong = isWrong ? wrong + 1 : 0;
                Assert.True(wrong < longest, $"{map.World.CountryAt(place)?.Name ?? "The sea"} looks like {shown?.Name} left of {column}, {row}");
            }
        }
    }

    private static Colour ColourOf(MapCountry country) => new((byte)(255 - country.Index), (byte)(country.Index * 7 % 256), 200);
}
