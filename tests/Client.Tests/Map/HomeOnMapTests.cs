using System.Numerics;
using Client.Hud;
using Client.Map;
using Client.Map.Marks;
using Client.Map.Names;
using Client.Scenes;
using Driver;
using Engine.Widgets;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Tests.Map;

/// <summary>The player's home is found at once, however far away the camera is.</summary>
public sealed class HomeOnMapTests : IDisposable
{
    private readonly Player _player = new();

    public void Dispose() => _player.Dispose();

    [Theory]
    [InlineData("Croatia")]
    [InlineData("Luxembourg")]
    [InlineData("France")]
    [InlineData("United States of America")]
    public void From_afar_its_name_is_read_once_and_hides_none_of_its_land(string country)
    {
        var map = Start(country);
        var coast = World.Country(country).MainRegion.Ring.ToArray();
        for (var zoom = 0.5f; zoom <= 1; zoom += 0.1f)
        {
            map.Camera.FlyTo(World.Country(country), 0, zoom);
            _player.Wait(1);

            var marks = Marks();
            Assert.Single(marks.SelectMany(mark => mark.AllBelow<Widget>()), IsItsName);
            Assert.True(coast.Count(place => marks.Exists(mark => mark.Covers(place))) < coast.Length / 2, $"hidden at {zoom}");
        }

        bool IsItsName(Widget widget) =>
            widget.ActiveInHierarchy && widget.VisibleText is { Length: > 0 } text && country.StartsWith(text, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("Romania")]
    [InlineData("Croatia")]
    public void From_no_distance_does_the_mark_of_the_capital_hide_much_of_a_small_home(string country)
    {
        var map = Start(country);
        var region = World.Country(country).MainRegion;
        var land = Enumerable.Range(0, 40 * 40).Select(i => region.Bounds.PlaceAt(i, 40, 40)).Where(region.Contains).ToList();
        for (var zoom = 0.1f; zoom < 0.6f; zoom *= 1.2f)
        {
            map.Camera.FlyTo(World.Country(country), 0, zoom);
            _player.Wait(1);
            var mark = Marks().OfType<CountryCitylWorldMark>().Single(mark => mark.Country!.Name == country);
            Assert.True(land.Count(mark.Covers) < land.Count * 0.22f, $"{land.Count(mark.Covers)} of {land.Count} at {zoom}");
        }
    }

    [Fact]
    public void A_large_home_is_named_at_every_distance_also_as_an_empire()
    {
        var map = Start("Brazil");
        var world = _player.Program.Scenes.Active!.Container;
        foreach (var won in (string[])["Angola", "Zambia", "Namibia", "Botswana", "Mozambique"])
            world.Get<IWorldCountriesManager>().ColonizeCountry(
                world.Get<IWorldPlayersManager>().GetMyPlayerData().Key, World.Country(won).Key);

        foreach (var zoom in (float[])[0.2f, 0.34f, 0.38f, 0.6f, 1])
        {
            map.Camera.FlyTo(World.Country("Brazil"), 0, zoom);
            _player.Wait(3);
            Assert.Contains(
                _player.FindAll<NameOnLand>(),
                name => name is { Active: true, VisibleText: "Brazil" } && map.World.CountryAt(name.Place)?.Name == "Brazil");
        }
    }

    [Fact]
    public void Its_pin_never_jumps_while_the_camera_moves_away()
    {
        var map = Start("Croatia");
        var last = (Vector2?)null;
        for (var zoom = 0.25f; zoom <= 1; zoom *= 1.03f)
        {
            map.Camera.FlyTo(World.Country("Croatia"), 0, zoom);
            _player.Wait(0.3);

            var pin = Assert.Single(Marks());
            var way = pin.ScreenMiddle() - map.Camera.ToScreen(pin.Place);
            Assert.True(last is null || Vector2.Distance(way, last.Value) < 15, $"from {last} to {way} at {zoom}");
            last = way;
        }
    }

    [Fact]
    public void Its_pin_stands_near_the_capital_and_leaves_the_home_and_small_neighbours_free()
    {
        var map = Start("Croatia");
        var services = map.Scene!.Container;
        var (countries, me) = (services.Get<IWorldCountriesManager>(), services.Get<IWorldPlayersManager>().GetMyPlayerData());
        string[] won =
        [
            "Bosnia and Herzegovina", "Hungary", "Republic of Serbia", "Kosovo", "Montenegro", "Macedonia", "Romania", "Bulgaria",
            "Albania", "Greece",
        ];
        foreach (var country in won)
            countries.ColonizeCountry(me.Key, World.Country(country).Key);

        string[] small = ["Croatia", "Slovenia", "Bosnia and Herzegovina", "Austria"];
        for (var zoom = 0.15f; zoom < 0.8f; zoom += 0.05f)
        {
            map.Camera.FlyTo(World.Country("Croatia"), 0, zoom);
            _player.Wait(0.5);

            var pin = Marks().OfType<CountryCitylWorldMark>().Single(mark => mark.Country!.Name == "Croatia");
            foreach (var country in small)
            {
                var coast = World.Country(country).MainRegion.Ring.ToArray();
                Assert.True(coast.Count(pin.Covers) < coast.Length / 8, $"{country} is hidden at {zoom}");
            }

            var way = Vector2.Abs(pin.ScreenMiddle() - map.Camera.ToScreen(pin.Place)) - pin.Small!.Size / 2;
            Assert.InRange(Math.Max(way.X, way.Y), PointingMark.Reach, 105);
        }
    }

    [Fact]
    public void Its_pin_lets_the_player_read_the_name_of_a_large_neighbour()
    {
        var map = Start("Croatia");
        var services = map.Scene!.Container;
        services.Get<IWorldCountriesManager>().ExploreCountry(
            services.Get<IWorldPlayersManager>().GetMyPlayerData().Key, World.Country("Italy").Key);
        for (var zoom = 0.12f; zoom < 0.29f; zoom += 0.02f)
        {
            map.Camera.FlyTo(World.Country("Croatia"), 0, zoom);
            _player.Wait(0.5);

            Assert.True(Marks().OfType<CountryName>().Any(mark => mark is { Active: true, Country.Name: "Italy" }), $"at {zoom}");
        }
    }

    [Fact]
    public void Where_a_panel_covers_its_pin_that_stands_on_another_side()
    {
        var map = Start("Croatia");
        map.Camera.FlyTo(World.Country("Croatia"), 0, 0.5f);
        _player.Wait(1);
        var pin = Assert.Single(Marks());
        var (size, middle) = (new Vector2(200, 60), pin.ScreenMiddle());
        var panel = new Panel { Width = size.X, Height = size.Y, Anchors = Anchors.BottomLeft, Offset = middle - size / 2 };
        map.Scene!.Add(new Canvas { Children = [panel], Components = [new MapCover { IsLasting = true }] });
        _player.Wait(1.5);

        Assert.True(pin.Active);
        Assert.NotInRange(Vector2.Distance(pin.ScreenMiddle(), middle), 0, 40);
    }

    private GameMap Start(string country)
    {
        _player.StartGame(new StartWish(country));
        _player.Until(() => _player.Find<TimePanel>() != null);
        return _player.Find<GameMap>()!;
    }

    private List<MapMark> Marks() => [.. _player.FindAll<MapMark>().Where(mark => mark is CountryName or CountryCitylWorldMark)];
}
