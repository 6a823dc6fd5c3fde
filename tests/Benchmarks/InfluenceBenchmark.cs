using Foundation.Time;
using Game.Configuration.Keys;
using Game.Influence;
using Game.World.Countries;
using Worlds;

namespace Benchmarks;

/// <summary>How long it takes to count all followers of a world in which every player preaches in ten foreign countries.</summary>
internal sealed class InfluenceBenchmark : IBenchmark
{
    private const int CountriesAbroad = 10;

    public IReadOnlyList<string> Names => ["influence.pass", "influence.pass.garbage"];

    public IEnumerable<Figure> Run()
    {
        using var game = new PaperGame();
        game.MakeWorld();
        using var played = new PlayedWorld(game);
        var religion = played.Get<IWorldReligionsManager>();
        var countries = played.Get<IWorldCountriesManager>().GetAllWorldCountriesData();
        for (var home = 0; home < countries.Count; home++)
        {
            for (var step = 1; step <= CountriesAbroad; step++)
            {
                var (abroad, owner) = (countries[(home + 13 * step) % countries.Count].Key, countries[home].CurrentOwnerPlayerKey!);
                religion.AddSphereOfInfluenceToCountry(abroad, owner);
                religion.UpgradeCountrySphereOfInfluence(abroad, owner, UpgradeKeys.CountReligionBuildings, step).Forget();
            }
        }

        yield return new Figure("influence.pass", Timing.Milliseconds(Pass), "ms");

        const int passes = 100;
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var pass = 0; pass < passes; pass++)
            Pass();

        yield return new Figure("influence.pass.garbage", (double)(GC.GetAllocatedBytesForCurrentThread() - before) / passes, "bytes");

        void Pass() => religion.UpdateWorldInfluencesAsync(4).Forget();
    }
}
