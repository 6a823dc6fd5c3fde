using Geography;
using Geography.Files;
using NetTopologySuite.Geometries;
using NetTopologySuite.Operation.Distance;

namespace MapBuilder;

/// <summary>Works out what the game knows about each country apart from its shapes.</summary>
internal static class Countries
{
    public static CountryData[] Build(World world, Geometry[] countries, int[][] neighbours, Outline[] outlines)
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
                [.. world.Cities[i].Select(city => new MapCity(
                    city.Name, Centers.ToMap(OnLand(city.Place, countries[i])), city.Population, city == world.Cities[i][0] && city.IsCapital))],
                [.. regions.Select(Centers.Of)],
                main,
                default,
                LabelPlaces.Find(country.Name, regions[main]),
                outlines[i].Frame,
                outlines[i].Places());
        });
        return result;
    }

    /// <summary>The largest region of the country proper: Greenland is larger than all of Denmark.</summary>
    public static int MainRegion(World world, int country, Polygon[] regions) =>
        Array.FindIndex(regions, region => region.Intersects(world.Hearts[country]));

    /// <summary>Some ports lie in the water once the coast is drawn more simply.</summary>
    private static Coordinate OnLand(Coordinate city, Geometry land)
    {
        var point = Projecting.Factory.CreatePoint(city);
        if (land.Contains(point))
            return city;

        var shore = DistanceOp.NearestPoints(land, point)[0];
        var inland = new LineSegment(city, shore).PointAlong(1 + MapGrid.StepsPerUnit * 0.01 / Math.Max(1, city.Distance(shore)));
        return Projecting.Round(land.Contains(Projecting.Factory.CreatePoint(inland)) ? inland : shore);
    }
}
