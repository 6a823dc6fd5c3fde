using System.Numerics;
using Client.Map;
using Client.Map.Traffic;
using Client.Map.Travellers;
using Driver;
using Foundation.Values;
using Game.Economy.Trading;
using Game.World.Countries;
using Game.World.Players;
using Geography;

namespace Client.Tests.Map;

/// <summary>What flies and sails over the map.</summary>
public sealed class TrafficTests
{
    [Theory]
    [InlineData(10, 3, new[] { 0f, 3, 6, 9 })]
    [InlineData(10, 4.9f, new[] { 0, 4.9f })]
    [InlineData(0.3f, 3, new float[0])]
    public void Signs_stand_evenly_along_a_path_and_leave_its_end_free(float length, float interval, float[] places)
    {
        var path = new PathRenderer { PathIcon = new Picture("signs/ship"), PathIconsInterval = interval };

        path.ShowPath(Vector2.Zero, new(length, 0));

        Assert.Equal(places, path.IconPlaces.Select(place => place.X));
    }

    [Fact]
    public void Signs_keep_their_distance_around_a_corner_and_go_with_the_path()
    {
        var path = new PathRenderer { PathIcon = new Picture("signs/ship"), PathIconsInterval = 3 };

        path.ShowPath(Vector2.Zero, new(4, 0), new(4, 4));
        Assert.Equal([new(0, 0), new(3, 0), new(4, 2)], path.IconPlaces);

        path.HidePath();
        Assert.Empty(path.IconPlaces);
    }

    [Fact]
    public void The_route_of_an_air_ship_ends_in_front_of_a_sign_at_its_target()
    {
        var sign = MapRect.At(new(20, 0), new(6, 2));
        var ship = new AirShip(new TradingMissionData(), Vector2.Zero, new(20, 0));

        ship.EndBefore(sign);
        Assert.False(sign.Contains(ship.Path.Points[^1]));
        Assert.True(sign.Grown(0.1f).Contains(ship.Path.Points[^1]));

        ship.EndBefore(null);
        Assert.Equal(ship.Target, ship.Path.Points[^1]);
    }

    [Fact]
    public void No_ship_sails_over_land()
    {
        var lanes = ShipsMover.StartEndPointPairs;
        Assert.All(lanes, lane =>
        {
            for (var way = 0f; way <= lane.Length; way += 0.2f)
                Assert.True(
                    World.Map.IsSea(lane.At(way / lane.Length)),
                    $"The lane from {lane.Start} to {lane.Target} meets land at {lane.At(way / lane.Length)}");
        });
    }

    [Fact]
    public void Traffic_is_there_from_near_and_gone_from_afar()
    {
        using var player = new Player();
        player.StartWorld();
        var camera = player.Find<GameMap>()!.Camera;
        camera.FlyTo(World.Country("France").Center, 0, 0.2f);
        player.Wait(3);
        Assert.Contains(player.FindAll<BaseMovable>(), movable => movable.ActiveInHierarchy);

        camera.FlyTo(World.Country("France").Center, 0, 1);
        player.Wait(0.1);
        Assert.DoesNotContain(player.FindAll<BaseMovable>(), movable => movable.ActiveInHierarchy);
    }

    [Fact]
    public void An_air_ship_is_as_far_as_its_mission_and_gone_when_that_is_over()
    {
        using var player = new Player();
        player.StartWorld();
        var services = player.Program.Scenes.Active!.Container;
        services.Get<IWorldCountriesManager>().ExploreCountry(services.Get<IWorldPlayersManager>().GetMyPlayerData().Key, "italy_country");
        var trade = services.Get<IWorldTradingsMissionsManager>();
        var mission = Assert.Single(trade.GetAllMissions());
        mission.RequiredResources = [];
        Assert.True(trade.StartMission(mission));
        var ship = Assert.Single(player.Find<WorldMapTradingView>()!.AirShips).Figure;
        var (home, goal) = (World.Country("France").CapitalPosition, World.Country("Italy").CapitalPosition);
        Assert.True(Vector2.Distance(Place(), home) < 0.1f);

        player.Wait(mission.ProgressDurationTimeData.TargetTime / 2);
        Assert.True(Vector2.Distance(Place(), goal) < 0.5f);

        trade.SkipMissionTime(mission);
        Assert.Empty(player.Find<WorldMapTradingView>()!.AirShips);
        Assert.False(ship.IsAlive);

        Vector2 Place() => new(ship.Position.X, ship.Position.Y);
    }
}
