using System.Numerics;
using Foundation.Randoms;
using Foundation.Storage;
using MapBuilder;

namespace Geography.Tests;

public sealed class WorldMapTests
{
    private static WorldMap Map => World.Map;

    [Fact]
    public void The_map_holds_the_countries_of_the_table_in_its_order()
    {
        var table = CountryTable.Load(ContentFolder.File(CountryTable.File));

        Assert.Equal(171, Map.Countries.Count);
        Assert.Equal(table.Countries.Select(row => (row.Key, row.Name)), Map.Countries.Select(country => (country.Key, country.Name)));
        Assert.All(Map.Countries, country => Assert.Equal(country.Index, Map.IndexOf(country.Name)));
        Assert.True(Map.IndexOf("Atlantis") < 0);
    }

    [Theory]
    [InlineData("France", 48.85, 2.35)]
    [InlineData("Lesotho", -29.5, 28.2)]
    [InlineData("Vatican", 41.9, 12.4478)]
    [InlineData("Italy", 43.94, 12.45)]
    [InlineData("Denmark", 72, -40)]
    [InlineData("Russia", 66.5, -175)]
    [InlineData("Canada", 49.5, -100)]
    [InlineData("United States of America", 48.5, -100)]
    [InlineData("Indonesia", -8.4, 115.2)]
    [InlineData(null, 35.9, 14.4)]
    [InlineData(null, 30, -40)]
    public void A_point_belongs_to_who_owns_the_land(string? country, double latitude, double longitude) =>
        Assert.Equal(country, Map.CountryAt(World.Place(latitude, longitude))?.Name);

    [Theory]
    [InlineData("open sea", 0, 0, true, true)]
    [InlineData("Black Sea", 43, 34, true, true)]
    [InlineData("Baltic", 58, 20, true, true)]
    [InlineData("Caspian Sea", 42, 50.5, true, false)]
    [InlineData("Lake Victoria", -1, 33, true, false)]
    [InlineData("Lake Superior", 47.7, -88, true, false)]
    [InlineData("Malta, which nobody owns", 35.9, 14.4, false, false)]
    [InlineData("Sahara", 23, 10, false, false)]
    public void Ships_sail_the_seas_but_no_lakes(string place, double latitude, double longitude, bool isWater, bool isSea)
    {
        var point = World.Place(latitude, longitude);

        Assert.True(isWater == Map.IsWater(point), place);
        Assert.True(isSea == Map.IsSea(point), place);
    }

    [Fact]
    public void Every_centre_capital_and_city_lies_on_its_own_land() => Assert.All(Map.Countries, country =>
    {
        Assert.Equal(country, Map.CountryAt(country.CapitalPosition));
        Assert.All(country.Cities, city => Assert.Equal(country, Map.CountryAt(city.Position)));
        Assert.All(country.Regions, region => Assert.Equal(region, Map.RegionAt(region.Center)));
        Assert.NotEmpty(country.Provinces);
        Assert.All(country.Provinces, province => Assert.Equal(province, Map.ProvinceAt(province.Center)));
    });

    [Fact]
    public void Every_country_with_a_city_has_a_capital_with_a_name() =>
        Assert.All(Map.Countries.Where(country => country.Cities.Count > 0), country => Assert.NotEmpty(country.Capital!.Name));

    [Theory]
    [InlineData("Benin", "Porto-Novo")]
    [InlineData("Burundi", "Gitega")]
    [InlineData("Ivory Coast", "Yamoussoukro")]
    [InlineData("Palestine", "Ramallah")]
    [InlineData("South Africa", "Cape Town")]
    [InlineData("South Sudan", "Juba")]
    [InlineData("Ukraine", "Kyiv")]
    [InlineData("United Republic of Tanzania", "Dodoma")]
    public void Capitals_are_those_of_today_also_where_the_sources_name_others(string country, string capital) =>
        Assert.Equal(capital, Map.Find(country)!.Capital!.Name);

    [Fact]
    public void Nothing_lies_at_the_origin_where_no_place_is() =>
        Assert.All(Map.Countries, country => Assert.All(
            [country.Center, country.CapitalPosition, country.Harbour, country.LabelPlace.Position],
            place => Assert.True(place.Length() > 1)));

    [Fact]
    public void No_name_is_written_over_more_water_than_a_pond() => Assert.All(Map.Countries, country =>
    {
        const int steps = 24;
        var (middle, size) = (country.LabelPlace.Position, new Vector2(country.LabelPlace.Width, country.LabelPlace.Height));
        var places = Enumerable.Range(
            0, steps * steps).Select(i => middle + size * new Vector2(i % steps + 0.5f - steps / 2, i / steps + 0.5f - steps / 2) / steps);
        Assert.True(places.Count(Map.IsWater) < steps * steps / 100, country.Name);
    });

    [Theory]
    [InlineData("Denmark", 56, 9)]
    [InlineData("France", 47, 2)]
    [InlineData("United States of America", 40, -100)]
    public void The_main_region_is_the_country_proper_and_no_territory(string country, double latitude, double longitude) =>
        Assert.Equal(World.Country(country).MainRegion, Map.RegionAt(World.Place(latitude, longitude)));

    [Fact]
    public void Any_country_can_be_reached_from_neighbour_to_neighbour()
    {
        var reached = new HashSet<MapCountry> { Map.Countries[0] };
        var open = new Queue<MapCountry>(reached);
        while (open.TryDequeue(out var country))
        {
            foreach (var neighbour in country.Neighbours.Where(reached.Add))
                open.Enqueue(neighbour);
        }

        Assert.Equal(Map.Countries.Count, reached.Count);
        Assert.All(Map.Countries, country => Assert.All(country.Neighbours, neighbour => Assert.Contains(country, neighbour.Neighbours)));
        Assert.Equal(["South Africa"], World.Country("Lesotho").Neighbours.Select(neighbour => neighbour.Name));
        Assert.Contains(World.Country("Mozambique"), World.Country("Madagascar").Neighbours);
    }

    [Fact]
    public void A_border_point_exactly_on_the_circle_counts()
    {
        var lesotho = World.Country("Lesotho");
        var point = lesotho.MainRegion.Ring.Span[0];
        var outside = point + new Vector2(0.5f, 0);
        var nearest = lesotho.MainRegion.Ring.ToArray().Min(corner => Vector2.Distance(corner, lesotho.Center));

        Assert.True(lesotho.MainRegion.Reaches(point, 0));
        Assert.Contains(lesotho, Map.CountriesWithin(outside, 0.5f));
        Assert.Empty(Map.CountriesWithin(lesotho.Center, nearest / 2));
        Assert.Equal([lesotho, World.Country("South Africa")], Map.CountriesWithin(lesotho.Center, nearest));
    }

    [Fact]
    public void Random_points_spread_over_a_region_and_never_hit_a_country_inside_it()
    {
        var southAfrica = World.Country("South Africa");
        var random = new RandomSource(1);

        var points = Enumerable.Range(0, 2000).Select(_ => Map.RandomPoint(southAfrica.MainRegion, random)).ToArray();

        Assert.All(points, point => Assert.Equal(southAfrica, Map.CountryAt(point)));
        var west = points.Count(point => point.X < southAfrica.Center.X) / (float)points.Length;
        Assert.InRange(west, ShareOfLand(southAfrica, point => point.X < southAfrica.Center.X) - 0.05f, 1);
        Assert.InRange(1 - west, ShareOfLand(southAfrica, point => point.X >= southAfrica.Center.X) - 0.05f, 1);
    }

    [Fact]
    public void Nothing_is_put_into_a_lake()
    {
        var (sweden, random) = (World.Country("Sweden"), new RandomSource(1));
        Assert.DoesNotContain(Enumerable.Range(0, 2000).Select(_ => Map.RandomPoint(sweden.MainRegion, random)), Map.IsWater);
    }

    [Theory]
    [InlineData("Amazon", -4.4, -73.5, -2, -54.5)]
    [InlineData("Danube", 48.4, 10, 45.2, 28.8)]
    [InlineData("Nile", 5, 31.5, 29, 31.2)]
    [InlineData("Ob, whose source has its lines the other way round", 54, 81.3, 61, 73)]
    public void Rivers_grow_on_their_way_to_the_sea(string river, double north, double east, double northBelow, double eastBelow)
    {
        Assert.True(SizeNear(World.Place(northBelow, eastBelow)) > SizeNear(World.Place(north, east)), river);

        int SizeNear(Vector2 place) => Map.Rivers.MinBy(piece => piece.Points.Min(point => Vector2.Distance(point, place)))!.Size;
    }

    [Fact]
    public void Far_in_the_north_ways_are_as_long_as_on_the_globe()
    {
        var (stockholm, warsaw, tirana) =
            (MapProjection.ToMap(18.07, 59.33), MapProjection.ToMap(21.01, 52.23), MapProjection.ToMap(19.82, 41.33));
        Assert.Equal(810, MapProjection.KilometresBetween(stockholm, warsaw), 20.0);
        Assert.Equal(2005, MapProjection.KilometresBetween(tirana, stockholm), 20.0);
    }

    [Fact]
    public void Places_on_an_outline_picture_lie_on_the_land_and_never_in_the_exact_middle() => Assert.All(Map.Countries, country =>
    {
        var frame = country.OutlineFrame;

        Assert.Equal(50, country.OutlinePoints.Distinct().Count());
        Assert.DoesNotContain(new Vector2(0.5f), country.OutlinePoints);
        var onLand = country.OutlinePoints.Count(point =>
            Map.CountryAt(new Vector2(frame.Left + point.X * frame.Width, frame.Bottom + point.Y * frame.Height)) == country);
        Assert.InRange(onLand, 45, 50);
    });

    /// <summary>Both islands must be on the picture.</summary>
    [Theory]
    [InlineData("New Zealand", 174.8, -36.9)]
    [InlineData("New Zealand", 170.5, -45.9)]
    [InlineData("Philippines", 125.6, 7.1)]
    public void The_picture_of_a_country_shows_both_of_its_great_islands(string country, double longitude, double latitude) =>
        Assert.True(World.Country(country).OutlineFrame.Contains(MapProjection.ToMap(longitude, latitude)));

    [Fact]
    public void A_point_of_the_world_is_found_again_after_it_was_put_on_the_map()
    {
        var (longitude, latitude) = MapProjection.ToWorld(MapProjection.ToMap(139.7, 35.7));

        Assert.Equal(139.7, longitude, 0.001);
        Assert.Equal(35.7, latitude, 0.001);
        Assert.Equal(Vector2.Zero, MapProjection.ToMap(0, 0));
        Assert.Equal(200, MapProjection.ToMap(180, 0).X);
        Assert.InRange(MapProjection.ToMap(0, 84).Y, MapProjection.Frame.Top - 0.5f, MapProjection.Frame.Top + 0.5f);
    }

    private static float ShareOfLand(MapCountry country, Func<Vector2, bool> isWanted)
    {
        const float step = 0.1f;
        var (all, wanted) = (0, 0);
        for (var x = country.MainRegion.Bounds.Left; x < country.MainRegion.Bounds.Right; x += step)
        {
            for (var y = country.MainRegion.Bounds.Bottom; y < country.MainRegion.Bounds.Top; y += step)
            {
                if (Map.CountryAt(new Vector2(x, y)) != country)
                    continue;
                all++;
                wanted += isWanted(new Vector2(x, y)) ? 1 : 0;
            }
        }

        return wanted / (float)all;
    }
}
