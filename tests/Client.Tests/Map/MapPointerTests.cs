using System.Numerics;
using Client.Map;
using Driver;
using Engine.Widgets;
using Geography;

namespace Client.Tests.Map;

public sealed class MapPointerTests : IDisposable
{
    private readonly Player _player = new();
    private readonly GameMap _map = new(World.Plan);
    private readonly List<string> _heard = [];

    public MapPointerTests()
    {
        _player.Show(_map, new Canvas { Children = [new Button { Caption = "Menu", Anchors = Anchors.TopLeft }] });
        _map.Camera.FlyTo(World.Country("Spain"), 0, 0.3f);
        _player.Frame();
        _map.Pointer.OnCountryEnter += region => _heard.Add($"entered {region.Country.Name}");
        _map.Pointer.OnCountryExit += region => _heard.Add($"left {region.Country.Name}");
        _map.Pointer.OnMapClick += (place, button) => _heard.Add($"clicked the map, {button}");
        _map.Pointer.OnCountryClick += (region, button) => _heard.Add($"clicked {region.Country.Name}");
    }

    public void Dispose() => _player.Dispose();

    [Fact]
    public void Countries_are_entered_left_and_clicked_and_the_sea_is_only_map()
    {
        PointAt("Spain");
        PointAt("France");
        _player.Click();
        PointAt(MapProjection.ToMap(-12, 40));
        _player.Click(Engine.Input.PointerButton.Right);

        Assert.Equal(
            [
                "entered Spain",
                "left Spain",
                "entered France",
                "clicked the map, Left",
                "clicked France",
                "left France",
                "clicked the map, Right",
            ],
            _heard);
    }

    [Fact]
    public void A_drag_is_no_click_and_a_button_keeps_its_own()
    {
        _player.Drag(_map.Ground, new Vector2(60, 0));
        _player.Click("Menu");

        Assert.DoesNotContain(_heard, heard => heard.StartsWith("clicked", StringComparison.Ordinal));
    }

    [Fact]
    public void A_name_is_its_country_also_where_it_lies_on_a_neighbour()
    {
        var place = World.Country("Spain").Center;
        _map.Add(new MapMark
        {
            Country = World.Country("Luxembourg"),
            Place = place,
            StandsForCountry = true,
            Content = new Label { Text = "Luxembourg" },
        });
        _player.Wait(0.5);

        PointAt(place);
        _player.Click();
        PointAt(place + new Vector2(0, 1));
        _player.Click();

        Assert.Equal(
            ["clicked Luxembourg", "clicked Spain"],
            _heard.Where(heard => heard.StartsWith("clicked ", StringComparison.Ordinal) && !heard.Contains("map")));
    }

    private void PointAt(string country) => PointAt(World.Country(country).Center);

    private void PointAt(Vector2 place)
    {
        var camera = _map.Camera;
        var screen = _player.Stage.Size;
        _player.MoveTo(screen / 2 + (place - camera.ToMap(screen / 2)) / camera.Camera.VisibleHeight * screen.Y);
        _player.Frame();
        _player.Frame();
    }
}
