using Foundation.Services;
using Game;
using Game.Economy.Prices;
using Game.Session;
using Game.World.Buildings;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Players;
using Game.World.Statistics;

namespace Worlds;

/// <summary>The current world of a game on paper while it is played, with all its rules.</summary>
public sealed class PlayedWorld : IDisposable
{
    private readonly PaperGame _game;

    /// <param name="standIns">Services of the test's own, which answer in place of the game's.</param>
    public PlayedWorld(PaperGame game, params IEnumerable<object> standIns)
    {
        _game = game;
        Services = new Container(game.Program);
        Services.AddWorld();
        foreach (var standIn in standIns)
            Services.Add(standIn).AsAll();

        using var entered = game.Loop.Enter();
        Services.Start();

        Get<IWorldColorsManager>().Init();
        Get<IWorldModificatorsManager>().Init();
        Get<IWorldCountriesManager>().Init();
        Get<IWorldLeadersManager>().Init();
        Get<IWorldDifficultiesManager>().Init();
        Get<IWorldStatisticsManager>().Init();
        Get<IBuildingModifierProvider>().Init();
        Get<IWorldBuildingsManager>().Init();
        Get<IGameDateService>().Init();
        Get<IGameCountryUpdateHandler>().Init();
    }

    /// <summary>What lives as long as this world.</summary>
    public Container Services { get; }

    public T Get<T>() where T : class => Services.Get<T>();

    /// <summary>Lets game time pass, one second for each frame.</summary>
    public void Play(double seconds)
    {
        _game.Loop.Clock.TimeScale = 10;
        for (var second = 0; second < seconds; second++)
            Tick();
    }

    public void Tick()
    {
        _game.Loop.Step(0.1);

        // On a busy computer the events of a frame may need several.
        while (_game.Loop.Dispatcher.HasWork)
            _game.Loop.Step(0);

        using var entered = _game.Loop.Enter();
        Services.Tick();
        Get<IGameDateService>().Tick(_game.Loop.Clock.DeltaTime);
    }

    public void Dispose() => Services.Dispose();
}
