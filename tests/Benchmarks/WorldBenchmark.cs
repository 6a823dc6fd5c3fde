using System.Diagnostics;
using Foundation.Storage;
using Foundation.Time;
using Game.Configuration;
using Game.Economy.Productions;
using Game.World.Countries;
using Worlds;

namespace Benchmarks;

/// <summary>How long a new world takes, and how large it is when it is saved.</summary>
internal sealed class WorldBenchmark : IBenchmark
{
    public IReadOnlyList<string> Names =>
        ["world.create.first", "world.create", "world.copy", "world.size", "world.tick", "world.tick.garbage", "world.tick.empire"];

    public IEnumerable<Figure> Run()
    {
        using var game = new PaperGame();
        var first = Stopwatch.GetTimestamp();
        game.MakeWorld();
        yield return new Figure("world.create.first", Stopwatch.GetElapsedTime(first).TotalMilliseconds, "ms");
        yield return new Figure("world.create", Timing.Milliseconds(() => game.MakeWorld(), times: 10, warmUp: 5), "ms");
        yield return new Figure("world.copy", Timing.Milliseconds(() => game.World.TakeSnapshot(), times: 20, warmUp: 20), "ms");

        using var text = new MemoryStream();
        new GameJson(GameRecordTypes.Create()).Write(text, game.World);
        yield return new Figure("world.size", text.Length / 1e6, "MB");

        using var played = new PlayedWorld(game);
        yield return new Figure("world.tick", Timing.Milliseconds(played.Tick, times: 20_000, warmUp: 20_000), "ms");

        const int ticks = 10_000;
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var tick = 0; tick < ticks; tick++)
            played.Tick();

        yield return new Figure("world.tick.garbage", (double)(GC.GetAllocatedBytesForCurrentThread() - before) / ticks, "bytes");

        OwnHundredCountries(game, played);
        yield return new Figure("world.tick.empire", Timing.Milliseconds(played.Tick, times: 20_000, warmUp: 20_000), "ms");
    }

    /// <summary>With all the factories that fit into them.</summary>
    private static void OwnHundredCountries(PaperGame game, PlayedWorld played)
    {
        var me = game.World.Player!;
        foreach (var country in game.World.AllCountries!.Take(100))
            played.Get<IWorldCountriesManager>().ColonizeCountry(me, country.Key);

        played.Tick();
        var productions = played.Get<IWorldProductionsManager>();
        foreach (var country in played.Get<IWorldCountriesManager>().GetAllPlayerCountriesData(me.Key))
            foreach (var factory in country.Productions!.Buildings)
                productions.BuildProductionBuildingInCountry(country.Key, factory.Key).Forget();
    }
}
