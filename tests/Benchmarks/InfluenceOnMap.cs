using System.Diagnostics;
using Client.Map;
using Client.Map.Layers;
using Driver;
using Foundation.Time;
using Game.Influence;
using Game.Session;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Benchmarks;

/// <summary>
/// The map of what people believe, with the whole world known and in view: to open it, and to paint what a spreading pass has changed.
/// </summary>
internal sealed class InfluenceOnMap : IBenchmark
{
    private const int Times = 40;

    public IReadOnlyList<string> Names => ["influence.layer", "influence.repaint"];

    public IEnumerable<Figure> Run()
    {
        using var player = new Player(1920, 1080) { SeesEachFrame = true };
        player.StartWorld();
        var services = player.Program.Scenes.Active!.Container;
        var countries = services.Get<IWorldCountriesManager>();
        var me = services.Get<IWorldPlayersManager>().GetMyPlayerData();
        foreach (var country in countries.GetAllWorldCountriesData())
            countries.ExploreCountry(me.Key, country.Key);

        var faiths = services.Get<IWorldReligionsManager>();
        Preach(faiths, countries.GetAllWorldCountriesData());
        for (var pass = 0; pass < 300; pass++)
            faiths.UpdateWorldInfluencesAsync(20).Forget();

        services.Get<IGameTimeManager>().PauseGameTime(this);
        player.Find<GameMap>()!.Camera.FlyTo(System.Numerics.Vector2.Zero, 0, 1);
        player.Wait(1);

        var layers = services.Get<IWorldMapLayersManager>();
        yield return new Figure("influence.layer", Measure(() =>
        {
            layers.ShowWorldMapLayer(WorldMapLayer.Default);
            player.Frame();
            faiths.UpdateWorldInfluencesAsync(4).Forget();
        }, () =>
        {
            layers.ShowWorldMapLayer(WorldMapLayer.Religions);
            player.Frame();
        }), "ms");

        if (Environment.GetEnvironmentVariable("PICTURE") is { } path)
        {
            player.Wait(1);
            player.SavePicture(path);
        }

        yield return new Figure(
            "influence.repaint", Measure(() => faiths.UpdateWorldInfluencesAsync(4).Forget(), () => player.Frame()), "ms");
    }

    /// <summary>Every player has followers in ten foreign countries.</summary>
    private static void Preach(IWorldReligionsManager faiths, List<PlayerCountryData> countries)
    {
        for (var home = 0; home < countries.Count; home++)
        {
            for (var step = 1; step <= 10; step++)
                faiths.AddSphereOfInfluenceToCountry(
                    countries[(home + 13 * step) % countries.Count].Key, countries[home].CurrentOwnerPlayerKey!);
        }
    }

    private static double Measure(Action prepare, Action run)
    {
        var times = new double[Times];
        for (var i = -5; i < Times; i++)
        {
            prepare();
            var start = Stopwatch.GetTimestamp();
            run();
            times[Math.Max(i, 0)] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        Array.Sort(times);
        return times[Times / 2];
    }
}
