using Client.Map;
using Client.Map.Layers;
using Client.Scenes;
using Driver;
using Foundation.Values;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Tests.Map;

/// <summary>The map as a player of France sees it.</summary>
public sealed class MapOfGameTests : IDisposable
{
    private static readonly Colour Unknown = Colour.Parse("#3C4758");

    private readonly Player _player = new();
    private readonly GameMap _map;

    public MapOfGameTests()
    {
        GameClient.Open(_player.Program, new StartWish("France"));
        _player.Until(() => _player.Find<GameMap>()?.Camera is { Camera.ActiveInHierarchy: true, IsFlying: false });
        _map = _player.Find<GameMap>()!;
    }

    public void Dispose() => _player.Dispose();

    [Fact]
    public void A_lesson_keeps_its_country_marked_whatever_the_mouse_does()
    {
        var outlines = Get<IWorldMapViewsManager>().WorldMapCountriesOutlineView!;
        PointAt("France");
        Assert.Equal(["France"], Outlined());

        outlines.MarkTutorialCountryOutlineView("Spain");
        PointAt("Germany");
        Assert.Equal(["Spain"], Outlined());

        outlines.UnmarkTutorialCountryOutlineView("Spain");
        Assert.Empty(Outlined());
        PointAt("France");
        Assert.Equal(["France"], Outlined());

        Get<IWorldMapViewsManager>().HideCountryRegionHighlights();
        Assert.Empty(Outlined());
    }

    [Fact]
    public void Countries_take_the_colour_of_a_ruler_who_has_several()
    {
        var me = Get<IWorldPlayersManager>().GetMyPlayerData();
        var mine = Get<IGameColorsDataManager>().GetPlayerColor(me.Color!.Hex);
        Assert.Equal(mine, ColourOf("France"));
        Assert.Equal(Unknown, ColourOf("Spain"));

        Get<IWorldCountriesManager>().ColonizeCountry(me.Key, "Spain");
        _player.Wait(0.2);

        Assert.Equal(mine, ColourOf("France"));
        Assert.Equal(mine, ColourOf("Spain"));
        Assert.Equal(Unknown, ColourOf("Portugal"));
    }

    [Fact]
    public void Known_countries_are_named_from_the_middle_distance()
    {
        Assert.Equal(["France"], NamesAt(0.156f));
        Assert.Equal(["France"], NamesAt(0.5f));
        Assert.Empty(NamesAt(0.15f));
        Assert.Empty(NamesAt(0.51f));
    }

    [Fact]
    public void Layers_take_turns_and_tell_so()
    {
        var shown = new List<WorldMapLayer>();
        var layers = Get<IWorldMapLayersManager>();
        layers.OnChangedWorldMapLayer += shown.Add;

        layers.ShowWorldMapLayer(WorldMapLayer.None);
        Assert.False(_map.Ground.ShowsCountries);
        layers.ShowWorldMapLayer(WorldMapLayer.Default);
        layers.ShowWorldMapLayer(WorldMapLayer.Default);

        Assert.True(_map.Ground.ShowsCountries);
        Assert.Equal([WorldMapLayer.None, WorldMapLayer.Default, WorldMapLayer.Default], shown);
    }

    private T Get<T>()
        where T : class => _map.Scene!.Container.Get<T>();

    private void PointAt(string country)
    {
        _map.Camera.FlyTo(World.Country(country).Center, 0, 0.2f);
        _player.MoveTo(_player.Stage.Size / 2);
        _player.Frame();
        _player.Frame();
    }

    private List<string> Outlined() => [.. _map.Ground.Outlines.Select(outline => outline.Country.Name)];

    private Colour ColourOf(string country) => _map.Ground.ColourOf(World.Country(country)) with { Alpha = byte.MaxValue };

    private List<string> NamesAt(float zoom)
    {
        _map.Camera.FlyTo(World.Country("France"), 0, zoom);
        _player.Wait(1);
        return [.. _player.FindAll<CountryName>().Where(name => name.ActiveInHierarchy).Select(name => name.VisibleText)];
    }
}
