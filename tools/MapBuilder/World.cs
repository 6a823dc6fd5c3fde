using Geography.Files;
using NetTopologySuite.Coverage;
using NetTopologySuite.Geometries;
using NetTopologySuite.Operation.Union;

namespace MapBuilder;

/// <summary>The sources sorted by the countries of the game.</summary>
/// <param name="Hearts">A point in the largest piece of each country proper, without its territories.</param>
/// <param name="Cities">The capital first, then the largest.</param>
internal sealed record World(
    IReadOnlyList<CountryTableRow> Countries,
    ProvinceData[] Provinces,
    Land Land,
    Geometry[] Hearts,
    SourceCity[][] Cities,
    string[] Continents)
{
    /// <summary>
    /// A country that is too small for the sources gets this much land around its capital, in units, so that it can be clicked.
    /// </summary>
    private const double SmallestRadius = 0.12;

    /// <summary>In square units.</summary>
    private const double SmallestProvince = 0.02;

    private const int MostCities = 20;

    public static World Read(SourceFolder sources, CountryTable table)
    {
        var rows = table.Rows.ToDictionary(row => row.Code);
        var indices = table.Countries.Select((country, i) => (country.Key, i)).ToDictionary();

        // Antarctica lies beyond the lower edge of the map.
        var provinces = sources.Provinces().FindAll(province => province.Land.EnvelopeInternal.Intersects(Projecting.Frame));
        var lost = provinces.Select(province => province.Code).Distinct().Where(code => !rows.ContainsKey(code)).ToArray();
        if (lost.Length > 0)
            throw new InvalidDataException($"{CountryTable.File} doesn't say whose land {string.Join(", ", lost)} is");

        var cities = sources.Cities().ToLookup(city => rows.TryGetValue(city.Code, out var row) ? row.Key : "");
        foreach (var country in table.Countries.Where(country => provinces.All(province => province.Code != country.Code)))
            CutOut(country, cities[country.Key].First(city => city.IsCapital).Place, provinces);

        provinces = [.. provinces.GroupBy(province => province.Code).SelectMany(land => Whole([.. land], rows[land.Key].Role))];
        var owned = provinces
            .Where(province => rows[province.Code].Role != LandRole.Land)
            .Select(province => (Province: province, Country: indices[rows[province.Code].Key]))
            .OrderBy(province => province.Country)
            .ToArray();
        var plain = provinces.Where(province => rows[province.Code].Role == LandRole.Land).Select(province => province.Land);
        var continents = sources.Continents();

        return new World(
            table.Countries,
            [.. owned.Select(province => new ProvinceData(
                province.Province.Name.Length > 0 ? province.Province.Name : table.Countries[province.Country].Name,
                province.Country,
                default))],
            Coasts.Refine(new Land(
                [.. owned.Select(province => province.Province.Land)],
                [.. owned.Select(province => province.Country)],
                CoverageUnion.Union([.. plain]),
                [.. Borders.Polygons(Shores.Refine(UnaryUnionOp.Union(sources.Lakes())))])),
            [.. table.Countries.Select(country => Heart(provinces.Where(province => province.Code == country.Code)))],
            [.. table.Countries.Select(country => CapitalFirst(cities[country.Key], country.Code))],
            [.. table.Countries.Select(country => continents[country.Code])]);
    }

    /// <summary>Some countries have several capitals: the first one listed counts.</summary>
    private static SourceCity[] CapitalFirst(IEnumerable<SourceCity> cities, string code)
    {
        var capital = cities.FirstOrDefault(city => city.IsCapital && city.Code == code);
        return [.. cities.OrderByDescending(city => city == capital).ThenByDescending(city => city.Population).Take(MostCities)];
    }

    /// <summary>Merges the provinces of a country whose provinces are tiny, such as San Marino.</summary>
    private static IEnumerable<SourceProvince> Whole(SourceProvince[] provinces, LandRole role)
    {
        var average = provinces.Average(province => province.Land.Area) / Math.Pow(MapGrid.StepsPerUnit, 2);
        return role == LandRole.Territory && provinces.Length > 1 && average < SmallestProvince
            ? [provinces[0] with { Land = CoverageUnion.Union([.. provinces.Select(province => province.Land)]) }]
            : provinces;
    }

    private static Geometry Heart(IEnumerable<SourceProvince> provinces) =>
        Borders.Polygons(CoverageUnion.Union([.. provinces.Select(province => province.Land)])).MaxBy(land => land.Area)!.InteriorPoint;

    private static void CutOut(CountryTableRow country, Coordinate place, List<SourceProvince> provinces)
    {
        var patch =
            Projecting.Round(Projecting.Factory.CreatePoint(place).Buffer(SmallestRadius * MapGrid.StepsPerUnit, quadrantSegments: 4));
        var around = provinces.FindIndex(province => province.Land.Contains(patch));
        if (around < 0)
            throw new InvalidDataException($"{country.Name} has no land in the sources, and none can be cut out around its capital");

        provinces[around] = provinces[around] with { Land = provinces[around].Land.Difference(patch) };
        provinces.Add(new SourceProvince(country.Code, country.Name, patch));
    }
}
