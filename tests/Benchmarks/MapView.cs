using System.Diagnostics;
using System.Numerics;
using Client.Map;
using Client.Map.Ground;
using Client.Map.Names;
using Driver;
using Engine.Input;
using Foundation.Storage;
using Foundation.Values;
using Geography;

namespace Benchmarks;

/// <summary>The hand on the map: how long frames take while it is dragged, zoomed and painted anew, with all names and borders.</summary>
internal sealed class MapView : IBenchmark
{
    private const int Frames = 600;

    public IReadOnlyList<string> Names => ["map.drag", "map.drag.p99", "map.drag.longest", "map.zoom", "map.recolour", "map.still"];

    public IEnumerable<Figure> Run()
    {
        using var player = new Player { SeesEachFrame = true };
        var map = new GameMap(new GroundPlan(WorldMap.Load(ContentFolder.File(WorldMap.File))));
        foreach (var country in map.World.Countries)
        {
            map.Ground.SetColour(country, new Colour((byte)(country.Index * 5), (byte)(country.Index * 7), 120));
            map.Add(new CountryName(map, country));
        }

        player.Show(map);
        map.Camera.FlyTo(map.World.Find("Germany")!, 0, 0.25f);
        player.MoveTo(player.Stage.Size / 2);
        player.Frame();

        // A hand that draws wide circles over Europe, and never rests.
        player.Frame(listen: () => player.Stage.Pointer.Press(PointerButton.Left, player.Stage.Keyboard));
        var drag = Measure(frame =>
        {
            var (sin, cos) = MathF.SinCos(frame * 0.03f);
            player.MoveTo(player.Stage.Size / 2 + new Vector2(sin * 800, (cos - 1) * 250));
            player.Frame();
        });
        player.Frame(listen: () => player.Stage.Pointer.Release(PointerButton.Left));
        yield return new Figure("map.drag", drag.Average(), "ms");
        yield return new Figure("map.drag.p99", drag[Frames * 99 / 100], "ms");
        yield return new Figure("map.drag.longest", drag[^1], "ms");

        var zoom = Measure(frame =>
        {
            if (frame % 20 == 0)
                player.Stage.Pointer.Turn(frame / 100 % 2 == 0 ? 1 : -1);

            player.Frame();
        });
        yield return new Figure("map.zoom", zoom[Frames / 2], "ms");

        // All provinces of the world change at once, and all of them are seen.
        map.Ground.ShowsProvinces = true;
        map.Camera.FlyTo(Vector2.Zero, 0, 1);
        player.Wait(0.1);
        var recolour = Measure(frame =>
        {
            foreach (var province in map.World.Provinces)
                map.Ground.SetColour(province, new Colour((byte)(province.WorldIndex + frame), (byte)province.WorldIndex, 90));

            player.Frame();
        });
        yield return new Figure("map.recolour", recolour[Frames / 2], "ms");
        yield return new Figure("map.still", Timing.Milliseconds(() => player.Frame()), "ms");
    }

    private static double[] Measure(Action<int> run)
    {
        for (var i = 0; i < 200; i++)
            run(i);

        var times = new double[Frames];
        for (var i = 0; i < Frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            run(i);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        Array.Sort(times);
        return times;
    }
}
