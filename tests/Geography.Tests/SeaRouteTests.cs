using System.Numerics;

namespace Geography.Tests;

public sealed class SeaRouteTests
{
    private static readonly Vector2 Marseille = World.Place(43.1, 5.2);
    private static readonly Vector2 Mumbai = World.Place(18.9, 72.5);

    [Fact]
    public void A_route_joins_both_points_over_water_in_equal_steps()
    {
        var route = World.Map.FindSeaRoute(Marseille, World.Place(44, 35))!;

        Assert.Equal(Marseille, route[0]);
        Assert.Equal(World.Place(44, 35), route[^1]);

        // A step cuts off a little of a bend.
        var steps = route.Zip(route.Skip(1), Vector2.Distance).ToArray();
        Assert.All(steps, step => Assert.InRange(step, 1.8f, 3f));
        Assert.True(route.Count(World.Map.IsWater) > route.Count * 0.9);
    }

    [Fact]
    public void Ships_take_the_canals_and_know_no_way_over_the_date_line()
    {
        Assert.InRange(Length(Marseille, Mumbai), 80, 100);
        Assert.InRange(Length(World.Place(12, -78), World.Place(6, -80)), 6, 15);
        Assert.True(Length(World.Place(0, 179), World.Place(0, -179)) > 400);
    }

    [Fact]
    public void Every_country_has_a_harbour_from_which_its_ships_reach_the_ocean() =>
        Assert.All(World.Map.Countries, country => Assert.NotNull(World.Map.FindSeaRoute(country.Harbour, Mumbai)));

    [Theory]
    [InlineData("the Caspian Sea", 42, 50.5)]
    [InlineData("Lake Victoria", -1, 33)]
    [InlineData("land", 47, 2)]
    public void No_route_leads_to(string place, double latitude, double longitude)
    {
        Assert.True(World.Map.FindSeaRoute(Marseille, World.Place(latitude, longitude)) is null, place);
        Assert.True(World.Map.FindSeaRoute(World.Place(latitude, longitude), Marseille) is null, place);
    }

    [Fact]
    public void A_short_hop_goes_straight()
    {
        var near = Marseille + new Vector2(0.1f, -0.1f);

        Assert.Equal([Marseille, near], World.Map.FindSeaRoute(Marseille, near));
        Assert.Equal([Marseille, Marseille], World.Map.FindSeaRoute(Marseille, Marseille));
    }

    [Fact]
    public void Worker_threads_find_the_same_routes()
    {
        var goals = World.Map.Countries.Select(country => country.Harbour).ToArray();
        var expected = goals.Select(goal => World.Map.FindSeaRoute(Marseille, goal)!.Count).ToArray();

        Assert.Equal(expected, goals.AsParallel().AsOrdered().Select(goal => World.Map.FindSeaRoute(Marseille, goal)!.Count));
    }

    private static float Length(Vector2 from, Vector2 to)
    {
        var route = World.Map.FindSeaRoute(from, to)!;
        return route.Zip(route.Skip(1), Vector2.Distance).Sum();
    }
}
