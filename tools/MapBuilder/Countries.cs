using System.Numerics;
using Geography;
using Geography.Files;
using Geography.Queries;
using NetTopologySuite.Geometries;
using NetTopologySuite.Operation.Distance;
using NetTopologySuite.Operation.Union;

namespace MapBuilder;

/// <summary>Works out what the game knows about each country apart from its shapes.</summary>
internal static class Countries
{
    public static CountryData[] Build(
        World world, Geometry[] countries, int[][] neighbours, Outline[] outlines, SeaData sea, LandIndex land)
    {
        var result = new CountryData[countries.Length];
        Parallel.For(0, countries.Length, i =>
        {
            var country = world.Countries[i];
            var regions = Borders.Polygons(countries[i]).OrderByDescending(region => region.Area).ToArray();
            var main = MainRegion(world, i, regions);
            result[i] = new CountryData(
                country.Key,
                country.Name,
                world.Continents[i],
                neighbours[i],
                [.. world.Cities[i].Select((city, place) => new MapCity(
                    city.Name, Centers.ToMap(OnLand(city.Place, countries[i])), city.Population, place == 0 && city.IsCapital))],
                [.. regions.Select(Centers.Of)],
                main,
                Harbour(regions[main], world.Cities[i].FirstOrDefault()?.Place ?? regions[main].InteriorPoint.Coordinate, sea, land),
                LabelPlaces.Find(
                    country.Name, DryLand(regions[main], world.Land.Lakes), world.Cities[i].FirstOrDefault(city => city.IsCapital)?.Place),
                outlines[i].Frame,
                outlines[i].Places());
        });
        return result;
    }

    /// <summary>The largest region of the country proper: Greenland is larger than all of Denmark.</summary>
    public static int MainRegion(World world, int country, Polygon[] regions) =>
        Array.FindIndex(regions, region => region.Intersects(world.Hearts[country]));

    /// <summary>Where a name can be read: letters are made for the colour of land, not for that of water.</summary>
    private static Polygon DryLand(Polygon region, Geometry[] lakes)
    {
        const int lakesThatHideNoLetter = 20_000;
        var near = lakes
            .Where(lake => lake.Area * lakesThatHideNoLetter > region.Area && lake.EnvelopeInternal.Intersects(region.EnvelopeInternal))
            .ToArray();
        return near.Length == 0 ? region : Borders.Polygons(region.Difference(UnaryUnionOp.Union(near))).MaxBy(land => land.Area)!;
    }

    /// <summary>Some ports lie in the water once the coast is drawn more simply.</summary>
    private static Coordinate OnLand(Coordinate city, Geometry land)
    {
        if (land.Contains(Projecting.Factory.CreatePoint(city)))
            return city;

        // The shore itself belongs to no country, so the city moves a little further.
        var shore = DistanceOp.NearestPoints(land, Projecting.Factory.CreatePoint(city))[0];
        for (var inland = 2; ; inland++)
        {
            for (var turn = 0; turn < 16; turn++)
            {
                var (sin, cos) = Math.SinCos(turn * Math.PI / 8);
                var place = Projecting.Round(new Coordinate(shore.X + cos * inland, shore.Y + sin * inland));
                if (land.Contains(Projecting.Factory.CreatePoint(place)))
                    return place;
            }
        }
    }

    /// <summary>Of all waypoints off the country's coast the one nearest to its capital.</summary>
    private static Vector2 Harbour(Polygon land, Coordinate capital, SeaData sea, LandIndex owners)
    {
        const float offTheCoast = 1;
        const int farthestSea = 30;
        var home = Centers.ToMap(capital);
        var bounds = land.EnvelopeInternal.Copy();
        bounds.ExpandBy(farthestSea * MapGrid.StepsPerUnit);
        var shore = new IndexedFacetDistance(land);
        return Enumerable.Range(0, sea.Links.Length)
            .Where(cell => sea.Links[cell] != 0)
            .Select(sea.Waypoint)
            // Canals lead through land.
            .Where(waypoint => owners.OwnerAt(waypoint) == MapBorder.Water)
            .OrderBy(waypoint => Vector2.DistanceSquared(waypoint, home))
            .Select(waypoint => (
                Waypoint: waypoint,
                Point: Projecting.Factory.CreatePoint(new Coordinate(
                    waypoint.X * MapGrid.StepsPerUnit, waypoint.Y * MapGrid.StepsPerUnit))))
            .Where(place => bounds.Contains(place.Point.Coordinate))
            .Take(5000)
            .MinBy(place => Math.Max(offTheCoast, shore.Distance(place.Point) / MapGrid.StepsPerUnit))
            .Waypoint;
    }
}
