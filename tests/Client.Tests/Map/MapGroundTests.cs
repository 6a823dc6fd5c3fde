using System.Numerics;
using Client.Map;
using Client.Map.Ground;
using Driver;
using Engine.Widgets;
using Foundation.Logging;
using Foundation.Values;
using Geography;
using SkiaSharp;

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
    [InlineData(4.9416504f, 61.439697f, 20)]
    public void Every_country_has_its_colour_wherever_the_map_shows_it(float x, float y, float height)
    {
        using var player = new Player();
        var map = Open(player);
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
                    : colour == Theme.BareLand ? map.World.IsWater(place)
                    : row > 0 && At(picture, column, row - 1) is var above && owners.TryGetValue(above, out var around)
                        && above == At(picture, column, Math.Min(row + 1, picture.Height - 1)) && around == map.World.CountryAt(place)
                        && !colour.Resembles(above) && !IsBetweenProvinces(place);
                wrong = isWrong ? wrong + 1 : 0;
                Assert.True(
                    wrong < longest, $"{map.World.CountryAt(place)?.Name ?? "The sea"} looks like {shown?.Name} left of {column}, {row}");
            }
        }

        bool IsBetweenProvinces(Vector2 place)
        {
            var up = new Vector2(0, 2 * map.Camera.UnitsPerPoint);
            return map.World.ProvinceAt(place + up) != map.World.ProvinceAt(place - up);
        }
    }

    [Theory]
    [InlineData(1, 1280)]
    [InlineData(-1, 1280)]
    [InlineData(1, 2880)]
    [InlineData(1, 3840)]
    public void The_land_keeps_its_place_below_the_pointer_while_the_map_zooms(int notch, int width)
    {
        var height = width * 9 / 16;
        using var player = new Player(width, height);
        var map = Open(player);
        map.Camera.FlyTo(World.Country("Czechia"), 0, 0.3f);
        player.MoveTo(new Vector2(700, 500));
        player.Wait(0.1);

        var large = new[] { "Germany", "Poland", "France", "Spain", "Belarus", "Romania", "Libya" }.Select(World.Country).ToList();
        for (var frame = 0; frame < 60; frame++)
        {
            if (frame % 12 == 0 && frame < 40)
                player.Stage.Pointer.Turn(notch);

            player.Frame();
            using var image = player.Stage.Surface.Snapshot();
            using var picture = SKBitmap.FromImage(image);
            foreach (var country in large)
            {
                var place = player.Stage.ToPixels(map.Camera.ToScreen(country.Center));
                if (place.X > 2 && place.X < width - 2 && place.Y > 2 && place.Y < height - 2)
                    Assert.True(ColourOf(country) == At(picture, (int)place.X, height - 1 - (int)place.Y), $"{country} in frame {frame}");
            }
        }

        // Once the camera rests, the picture is the same as without any movement.
        using var rested = player.Look();
        using var other = new Player(width, height);
        var jumped = Open(other);
        jumped.Camera.FlyTo(map.Camera.Centre, 0, map.Camera.Zoom);
        other.Wait(0.3);
        using var expected = other.Look();
        var different = rested.Pixels.Zip(expected.Pixels).Count(pair => Difference(pair.First, pair.Second) > 24);
        Assert.InRange(different, 0, width / 25);

        static int Difference(SKColor a, SKColor b) => Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue);
    }

    /// <summary>
    /// After a drag or a change of the window's size, the camera ends beside the place for which the land was prepared already.
    /// </summary>
    [Theory]
    [InlineData(-0.3f)]
    [InlineData(0.3f)]
    public void The_land_is_painted_where_a_zoom_ends_beside_its_goal(float pixels)
    {
        var log = LoggingSystem.Listen();
        using var player = new Player();
        var map = Open(player);
        var (centre, goal) = (new Vector2(15, 50), 60f);
        for (var steps = 1; steps < 12; steps++)
        {
            map.Camera.Show(centre, goal * 1.3f);
            player.Wait(0.1);
            for (var step = steps; step > 0; step--)
            {
                map.Camera.Show(centre, goal * (1 + 0.02f * step), centre, goal);
                player.Frame();
            }

            map.Camera.Show(centre + new Vector2(pixels * map.Camera.UnitsPerPoint / player.Stage.PixelsPerUnit), goal);
            player.Frame();
        }

        Assert.Empty(log.Errors);
    }

    /// <summary>A view that lies aside has its tiles elsewhere: a fault at their edges shows in one of the two pictures only.</summary>
    [Theory]
    [InlineData(40, true)]
    [InlineData(12, false)]
    [InlineData(20, false)]
    public void Nothing_shows_where_the_tiles_of_the_land_meet(float height, bool isFlat)
    {
        const int aside = 100;
        using var here = Look(0);
        using var there = Look(aside);
        var different = 0;
        for (var y = 0; y < here.Height; y++)
            for (var x = aside; x < here.Width; x++)
                different += Difference(At(here, x, y), At(there, x - aside, y)) > 12 ? 1 : 0;

        Assert.InRange(different, 0, 40);

        SKBitmap Look(int aside)
        {
            using var player = new Player();
            var map = Open(player, isFlat);
            map.Camera.Show(new Vector2(15 + aside * height / player.Stage.Surface.Snapshot().Height, 50), height);
            player.Frame();
            return player.Look();
        }

        static int Difference(Colour a, Colour b) => Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue);
    }

    [Fact]
    public void An_empire_has_a_clear_edge_and_finer_lines_inside()
    {
        using var player = new Player();
        var map = Open(player);
        var (one, other) = (World.Country("Niger"), World.Country("Chad"));
        map.Ground.SetColour(other, ColourOf(one));
        map.Camera.FlyTo(new Vector2(15.5f, 19.5f), 0, 0.15f);
        player.Frame();
        var free = LightOfBorder();

        map.Ground.SetRuler(one, 1);
        var edge = LightOfBorder();

        map.Ground.SetRuler(other, 1);
        var inner = LightOfBorder();

        map.Ground.SetRuler(other, 2);
        Assert.Equal(edge, LightOfBorder());
        Assert.True(edge + 20 < free && free + 5 < inner && inner < 190, $"{edge}, {free}, {inner}");

        int LightOfBorder()
        {
            using var picture = player.Look();
            var row = picture.Height / 2;
            var border = 1;
            while (CountryIn(border - 1) != one || CountryIn(border) != other)
                border++;

            return Enumerable.Range(border - 2, 5).Min(column => At(picture, column, row).Blue);

            MapCountry? CountryIn(int column) =>
                map.World.CountryAt(map.Camera.ToMap(new Vector2(column + 0.5f, picture.Height - row - 0.5f) * 1.5f));
        }
    }

    [Fact]
    public void Narrow_river_mouths_of_the_player_are_thin_water_and_no_bright_lines()
    {
        using var player = new Player();
        var map = Open(player);
        var home = World.Country("Vietnam");
        map.Ground.SetRuler(home, MapGround.Player);
        var mekong = MapProjection.ToMap(105.85, 9.95);
        map.Camera.FlyTo(mekong, 0, 0.12f);
        player.Frame();
        using var picture = player.Look();
        var (middle, land) = (new Vector2(picture.Width, picture.Height) / 2, ColourOf(home).Blue);
        var lights = Enumerable.Range(0, 81).Select(i => At(picture, (int)middle.X + i % 9 - 4, (int)middle.Y + i / 9 - 4).Blue).ToList();
        Assert.Equal(land, lights.Max());
        Assert.True(lights.Min() < land * 0.8, $"The Mekong is gone: {lights.Min()}");
    }

    [Fact]
    public void Large_rivers_are_seen_from_near_and_not_from_afar()
    {
        using var player = new Player();
        var map = Open(player, isFlat: false);
        map.Ground.SetColour(World.Country("Russia"), Theme.KnownLand);
        var volga = MapProjection.ToMap(45.6, 50.1);
        var (near, far) = (LeastRedAt(0.06f), LeastRedAt(0.5f));
        Assert.True(near < Theme.KnownLand.Red / 2 && far > near * 1.5, $"{near}, {far}");

        int LeastRedAt(float zoom)
        {
            map.Camera.FlyTo(volga, 0, zoom);
            player.Frame();
            using var picture = player.Look();
            return Enumerable.Range(picture.Width / 2 - 20, 40).Min(column => At(picture, column, picture.Height / 2).Red);
        }
    }

    [Fact]
    public void Mountains_are_clear_where_nobody_has_been_and_softer_on_land_that_is_known()
    {
        var (unknown, known) = (ContrastOf(Theme.UnknownLand, "China"), ContrastOf(Theme.KnownLand, "China"));
        Assert.True(unknown > 0.3, $"The Himalaya is flat: {unknown}");
        Assert.InRange(known, 0.02, unknown * 0.75);
        Assert.True(ContrastOf(Theme.UnknownLand, "Poland") < unknown / 2);

        // By how much the lightest part of a country outshines the darkest one.
        static double ContrastOf(Colour colour, string name)
        {
            using var player = new Player();
            var map = new GameMap(World.Plan);
            var country = World.Country(name);
            map.Ground.SetColour(country, colour);
            player.Show(map);
            map.Camera.FlyTo(country, 0, 0.3f);
            player.Frame();
            using var picture = player.Look();
            var lights = new List<int>();
            for (var y = 0; y < picture.Height; y += 4)
                for (var x = 0; x < picture.Width; x += 4)
                    if (IsInside(country, map.Camera.ToMap(new Vector2(x + 0.5f, picture.Height - y - 0.5f) * 1.5f)))
                        lights.Add(At(picture, x, y).Green);

            lights.Sort();
            return lights[lights.Count * 98 / 100] / (double)lights[lights.Count * 2 / 100] - 1;
        }

        // Near its borders, land has other tones.
        static bool IsInside(MapCountry country, Vector2 place) =>
            new[] { new Vector2(2, 0), new Vector2(-2, 0), new Vector2(0, 2), new Vector2(0, -2) }.All(
                way => World.Map.CountryAt(place + way) == country);
    }

    private static GameMap Open(Player player, bool isFlat = true)
    {
        var map = new GameMap(isFlat ? World.FlatPlan : World.Plan);
        foreach (var country in map.World.Countries)
            map.Ground.SetColour(country, ColourOf(country));

        player.Show(map);
        return map;
    }

    private static Colour At(SKBitmap picture, int x, int y) =>
        picture.GetPixel(x, y) is var pixel ? new Colour(pixel.Red, pixel.Green, pixel.Blue) : default;

    private static Colour ColourOf(MapCountry country) => new((byte)(255 - country.Index), (byte)(country.Index * 7 % 256), 200);
}
