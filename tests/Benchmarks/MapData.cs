using System.Numerics;
using Foundation.Storage;
using Geography;

namespace Benchmarks;

/// <summary>How long the world's map takes to load, how much memory it needs and how fast it answers.</summary>
internal sealed class MapData : IBenchmark
{
    private const int Questions = 1000;

    private static readonly string File = ContentFolder.File(WorldMap.File);

    public IReadOnlyList<string> Names => ["map.load.first", "map.load", "map.memory", "map.pick", "map.route"];

    public IEnumerable<Figure> Run()
    {
        // The first load includes the time to compile the code, which players get compiled.
        yield return new Figure("map.load.first", Timing.Milliseconds(() => WorldMap.Load(File), times: 1, warmUp: 0), "ms");
        yield return new Figure("map.load", Timing.Milliseconds(() => WorldMap.Load(File), times: 5, warmUp: 0), "ms");

        var before = GC.GetTotalMemory(forceFullCollection: true);
        var map = WorldMap.Load(File);
        yield return new Figure("map.memory", (GC.GetTotalMemory(forceFullCollection: true) - before) / 1e6, "MB");

        var random = new Random(1);
        var frame = MapProjection.Frame;
        var points = Enumerable.Range(0, Questions)
            .Select(_ => new Vector2(frame.Left + random.NextSingle() * frame.Width, frame.Bottom + random.NextSingle() * frame.Height))
            .ToArray();
        var found = 0;
        var pick = Timing.Milliseconds(() =>
        {
            foreach (var point in points)
                found += map.CountryAt(point) is null ? 0 : 1;
        });
        yield return new Figure("map.pick", pick * 1000 / Questions, "us");

        // 99 of 100 routes between random points of the sea are found faster.
        var sea = points.Where(map.IsSea).ToArray();
        double[] routes = [];
        for (var warmUp = 0; warmUp < 3; warmUp++)
        {
            routes = [.. sea.Zip(sea.Skip(1))
                .Select(way => Timing.Milliseconds(() => map.FindSeaRoute(way.First, way.Second), times: 3, warmUp: 0))
                .Order()];
        }

        yield return new Figure("map.route", routes[routes.Length * 99 / 100], "ms");
    }
}
