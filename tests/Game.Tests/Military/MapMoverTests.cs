using System.Numerics;
using Foundation.Storage;
using Game.Military.Units;
using Geography;

namespace Game.Tests.Military;

public sealed class MapMoverTests
{
    private static readonly Lazy<WorldMap> Map = new(() => WorldMap.Load(ContentFolder.File(WorldMap.File)));

    private static readonly Vector2 Biscay = MapProjection.ToMap(-5, 45);
    private static readonly Vector2 Adriatic = MapProjection.ToMap(15, 43);
    private static readonly Vector2 Paris = MapProjection.ToMap(2.3, 48.8);
    private static readonly Vector2 Berlin = MapProjection.ToMap(13.4, 52.5);
    private static readonly Vector2 Boston = MapProjection.ToMap(-71.5, 42.4);
    private static readonly Vector2 LakeVictoria = MapProjection.ToMap(33, -1);

    private readonly MapMover _ship = new(Map.Value) { Position = Biscay, Terrain = MapTerrain.Water };

    [Fact]
    public void A_ship_takes_its_time_for_each_step_of_its_way()
    {
        var told = new List<string>();
        _ship.OnMoveStarted += () => told.Add("start");
        _ship.OnStep += () => told.Add("step");
        _ship.OnMoveEnded += () => told.Add("end");

        var route = _ship.FindRoute(Adriatic)!;
        _ship.Move(route, secondsPerStep: 1);
        _ship.Tick(0);
        Assert.Equal(Biscay, _ship.Position);

        _ship.Tick(0.5f);
        Assert.Equal(Vector2.Lerp(route[0], route[1], 0.5f), _ship.Position);

        // At the highest speed it may pass several points of the route in one tick, and must skip none.
        for (var i = 1; i < route.Count; i++)
            _ship.Tick(i % 2 * 2);

        Assert.Equal((Adriatic, false), (_ship.Position, _ship.IsMoving));
        Assert.Equal(["start", .. Enumerable.Repeat("step", route.Count - 2), "end"], told);
    }

    [Fact]
    public void A_ship_that_was_stopped_on_a_cape_gets_off_again()
    {
        // A point between two points of the route round Costa Rica, which isn't on the water.
        _ship.Position = new Vector2(-95.11738f, 11.044288f);
        Assert.False(Map.Value.IsSea(_ship.Position));

        var route = _ship.FindRoute(Adriatic)!;
        Assert.InRange(Vector2.Distance(_ship.Position, route[0]), 0, 2.5f);
    }

    [Fact]
    public void A_ship_that_is_stopped_or_sent_elsewhere_on_its_way_obeys_at_once()
    {
        var route = _ship.FindRoute(Adriatic)!;
        _ship.OnStep += _ship.Stop;
        _ship.Move(route, 1);
        _ship.Tick(5);
        Assert.Equal((route[1], false), (_ship.Position, _ship.IsMoving));

        _ship.Move(_ship.FindRoute(Biscay)!, 1);
        _ship.Position = Adriatic;
        _ship.Tick(5);
        Assert.Equal(Adriatic, _ship.Position);
    }

    [Fact]
    public void Everything_keeps_to_its_terrain()
    {
        Assert.Null(_ship.FindRoute(Paris));
        Assert.Null(_ship.FindRoute(LakeVictoria));

        var truck = new MapMover(Map.Value) { Position = Paris, Terrain = MapTerrain.Ground };
        Assert.Equal(Berlin, truck.FindRoute(Berlin)![^1]);
        Assert.Null(truck.FindRoute(Boston));

        truck.Terrain = MapTerrain.Any;
        var flight = truck.FindRoute(Boston)!;
        Assert.All(flight.Zip(flight.Skip(1)), step => Assert.InRange(Vector2.Distance(step.First, step.Second), 2, 3));
    }
}
