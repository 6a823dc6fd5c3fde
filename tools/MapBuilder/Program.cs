using Geography;
using Geography.Files;
using MapBuilder;

// How far borders may stray, and from which size of a pixel on nobody sees it; both in units.
(double Tolerance, double PixelSize)[] details = [(0.005, 0), (0.035, 0.04), (0.09, 0.1), (0.2, 0.24)];

if (args is not [var sources, var content])
{
    Console.Error.WriteLine("Builds the game's map. Give the folder of the sources and the content folder:");
    Console.Error.WriteLine("dotnet run --project tools/MapBuilder tools/MapBuilder/sources content");
    return 1;
}

var world = World.Read(new SourceFolder(sources), CountryTable.Load(Path.Combine(content, CountryTable.File)));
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
var countries = Countries.Build(world, finest, Neighbours.Of(shapes[0], world.Provinces, Shapes.Countries(lands[2])), outlines);
var provinces = world.Provinces.Zip(lands[0].Provinces).AsParallel().AsOrdered()
    .Select(province => province.First with { Center = Centers.Of(Borders.Polygons(province.Second).MaxBy(land => land.Area)!) })
    .ToArray();

var file = Path.Combine(content, WorldMap.File);
MapFile.Write(file, new MapData(countries, provinces, shapes));
Console.WriteLine($"{file}: {new FileInfo(file).Length / 1024} KB");

var pictures = Directory.CreateDirectory(Path.Combine(content, "pictures", "countries")).FullName;
foreach (var (country, outline) in world.Countries.Zip(outlines))
    File.WriteAllText(Path.Combine(pictures, country.Key + ".svg"), outline.Picture());
return 0;

// A picture needs no more detail than its own pixels show.
Outline[] Outlines()
{
    var levels = lands.Select(Shapes.Countries).ToArray();
    return [.. finest.Select((country, i) =>
    {
        var regions = Borders.Polygons(country).ToArray();
        var size = regions[Countries.MainRegion(world, i, regions)].EnvelopeInternal.Diameter / MapGrid.StepsPerUnit;
        var level = levels[Array.FindLastIndex(details, detail => detail.PixelSize * Outline.PictureSize <= size)][i];
        var parts = Borders.Polygons(level).ToArray();
        return new Outline(level, parts[Countries.MainRegion(world, i, parts)]);
    })];
}
