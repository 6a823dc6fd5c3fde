using Geography;
using Geography.Files;
using Geography.Queries;
using MapBuilder;
using NetTopologySuite.Geometries;

// How far borders may stray, and from which size of a pixel on it can't be seen; both in units.
(double Tolerance, double PixelSize)[] details = [(0.005, 0), (0.035, 0.04), (0.09, 0.1), (0.2, 0.24)];

if (args is not [var sources, var content])
{
    Console.Error.WriteLine("Builds the game's map. Give the folder of the sources and the content folder:");
    Console.Error.WriteLine("dotnet run --project tools/MapBuilder tools/MapBuilder/sources content");
    return 1;
}

var folder = new SourceFolder(sources);
var world = World.Read(folder, CountryTable.Load(Path.Combine(content, CountryTable.File)));
Console.WriteLine($"{world.Countries.Count} countries with {world.Provinces.Length} provinces");

var lands = details.AsParallel().AsOrdered()
    .Select(detail => Simplifying.Simplify(world.Land, detail.Tolerance, detail.PixelSize))
    .ToArray();
var shapes = lands.Zip(details).AsParallel().AsOrdered()
    .Select(detail => Shapes.Build(detail.First, world.Provinces, detail.Second.PixelSize))
    .ToArray();
Console.WriteLine($"{string.Join(" / ", shapes.Select(shape => shape.Points.Length))} border points");

var finest = Shapes.Countries(lands[0]);
var outlines = Outlines();
var neighbours = Neighbours.Of(shapes[0], world.Provinces, MainRegions(Shapes.Countries(lands[2])));
var land = new LandIndex(new MapDetail(shapes[0], world.Provinces));
var sea = Seas.Build(land, folder.Straits());
var countries = Countries.Build(world, finest, neighbours, outlines, sea, land);
var provinces = world.Provinces.Zip(lands[0].Provinces).AsParallel().AsOrdered()
    .Select(province => province.First with { Center = Centers.Of(Borders.Polygons(province.Second).MaxBy(land => land.Area)!) })
    .ToArray();

var file = Path.Combine(content, WorldMap.File);
MapFile.Write(file, new MapData(countries, provinces, shapes, sea, Rivers.Build(folder.Rivers(), land)));
Console.WriteLine($"{file}: {new FileInfo(file).Length / 1024} KB");

var pictures = Directory.CreateDirectory(Path.Combine(content, "pictures", "countries")).FullName;
foreach (var (country, outline) in world.Countries.Zip(outlines))
    File.WriteAllText(Path.Combine(pictures, country.Key + ".svg"), outline.Picture());
return 0;

Polygon[] MainRegions(Geometry[] countries) => [.. countries.Select((country, i) =>
{
    var regions = Borders.Polygons(country).ToArray();
    return regions[Countries.MainRegion(world, i, regions)];
})];

// Uses the level of detail that matches the pixels of the picture.
Outline[] Outlines()
{
    var levels = lands.Select(Shapes.Countries).Select(level => level.Zip(MainRegions(level)).ToArray()).ToArray();
    return [.. levels[0].Select((country, i) =>
    {
        var size = country.Second.EnvelopeInternal.Diameter / MapGrid.StepsPerUnit;
        var (shape, main) = levels[Array.FindLastIndex(details, detail => detail.PixelSize * Outline.PictureSize <= size)][i];
        return new Outline(shape, main);
    })];
}
