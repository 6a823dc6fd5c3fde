using System.Numerics;

namespace Geography.Files;

/// <summary>Builds the countries, regions and provinces of the map from the numbers in the map file.</summary>
internal static class MapAssembler
{
    public static MapCountry[] Countries(MapData data, MapDetail finest)
    {
        var countries = new MapCountry[data.Countries.Length];
        for (var i = 0; i < countries.Length; i++)
        {
            var country = data.Countries[i];
            countries[i] = new MapCountry
            {
                Index = i,
                Key = country.Key,
                Name = country.Name,
                Continent = country.Continent,
                Cities = country.Cities,

                // The public data names none for Western Sahara. Then the largest city stands for it.
                Capital = Array.Find(country.Cities, city => city.IsCapital) ?? country.Cities.FirstOrDefault(),
                Harbour = country.Harbour,
                LabelPlace = country.LabelPlace,
                OutlineFrame = country.OutlineFrame,
                OutlinePoints = country.OutlinePoints,
            };
        }

        for (var i = 0; i < countries.Length; i++)
        {
            var country = countries[i];
            var regions = Regions(country, data.Countries[i], finest);
            country.Regions = regions;
            country.MainRegion = regions[data.Countries[i].MainRegion];
            country.Bounds = regions.Aggregate(MapRect.Empty, (all, region) => all.Union(region.Bounds));
            country.Neighbours = [.. data.Countries[i].Neighbours.Select(neighbour => countries[neighbour])];
        }

        return countries;
    }

    public static MapProvince[] Provinces(MapData data, MapCountry[] countries, MapDetail finest)
    {
        var provinces = new MapProvince[data.Provinces.Length];
        for (var i = 0; i < provinces.Length; i++)
        {
            var province = new MapProvince
            {
                WorldIndex = i,
                Name = data.Provinces[i].Name,
                Country = countries[data.Provinces[i].Country],
                Center = data.Provinces[i].Center,
            };
            foreach (var ring in finest.RingsOf(province))
                province.Bounds = province.Bounds.Union(ring.Bounds);
            provinces[i] = province;
        }

        foreach (var group in provinces.GroupBy(province => province.Country))
            group.Key.Provinces = [.. group];
        return provinces;
    }

    private static MapRegion[] Regions(MapCountry country, CountryData data, MapDetail finest)
    {
        var regions = new MapRegion[data.RegionCenters.Length];
        var count = 0;
        foreach (var ring in finest.RingsOf(country))
        {
            // A hole runs the other way round and follows the region that it lies in.
            var area = Area(finest.PointsOf(ring));
            if (area < 0)
            {
                regions[count - 1].Holes.Add(finest.Memory(ring));
                continue;
            }

            regions[count] = new MapRegion
            {
                Country = country,
                Index = count,
                Ring = finest.Memory(ring),
                Center = data.RegionCenters[count],
                Bounds = ring.Bounds,
                Area = area,
            };
            count++;
        }

        return regions;
    }

    private static float Area(ReadOnlySpan<Vector2> ring)
    {
        // Doubles, and relative to a nearby point: the area of a rock is too small beside the products of its coordinates.
        var origin = ring[0];
        var twice = 0.0;
        for (var i = 2; i < ring.Length; i++)
        {
            var (a, b) = (ring[i - 1] - origin, ring[i] - origin);
            twice += (double)a.X * b.Y - (double)a.Y * b.X;
        }

        return (float)(twice / 2);
    }
}
