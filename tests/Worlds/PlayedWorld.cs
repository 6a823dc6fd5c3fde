using Foundation.Services;
using Game;
using Game.Saving;
using Game.Session;
using Game.World;

namespace Worlds;

/// <summary>The current world of a simulated game while it is played, with all its rules.</summary>
public sealed class PlayedWorld : IDisposable
{
    private const double Frame = 1 / 60.0;

    private readonly PaperGame _game;

    /// <param name="standIns">Services of the test's own, which answer in place of the game's.</param>
    public PlayedWorld(PaperGame game, params IEnumerable<object> standIns) : this(game, whenDrawn: null, standIns) { }

    private PlayedWorld(PaperGame game, Action<PlayedWorld>? whenDrawn, IEnumerable<object> standIns)
    {
        _game = game;
        Services = new Container(game.Program);
        Services.AddWorld();

        // Years pass in seconds here, and saving would take most of the time.
        Services.Add<NoAutoSaves>().As<IAutoSaveService>();
        foreach (var standIn in standIns)
            Services.Add(standIn).AsAll();

        using (game.Loop.Enter())
            Services.Start();

        game.Wait(async () =>
        {
            if (!await Get<IGameManager>().InitGameAsync())
                throw new InvalidOperationException("The world couldn't be started. The log says why.");

            whenDrawn?.Invoke(this);
            await Get<IGameManager>().StartGame();
        });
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

    /// <summary>Lets game time pass in the steps in which players see it, at the highest speed.</summary>
    public void PlayFrames(double seconds)
    {
        _game.Loop.Clock.TimeScale = GameTimeManager.MaxTimeScale;
        for (var left = seconds; left > 0; left -= Frame * GameTimeManager.MaxTimeScale)
            Tick(Frame);
    }

    public void Tick() => Tick(0.1);

    /// <inheritdoc cref="PaperGame.Settle"/>
    public void Settle() => _game.Settle();

    /// <summary>Saves the world, ends it, and goes on from the save.</summary>
    /// <param name="whenDrawn">Called when the client would draw the map, before the session starts.</param>
    public PlayedWorld LoadAgain(Action<PlayedWorld>? whenDrawn = null)
    {
        _game.Time.Advance(TimeSpan.FromMinutes(1));
        _game.Wait(() => _game.Program.Get<IWorldDataManager>().SaveGameState(SaveType.Auto));
        Dispose();
        return _game.Wait(_game.Program.Get<IGameLoader>().TryLoadLastSave)
            ? new PlayedWorld(_game, whenDrawn, [])
            : throw new InvalidOperationException("The save can't be loaded. The log says why.");
    }

    private void Tick(double realSeconds)
    {
        _game.Loop.Step(realSeconds);

        // Ticks the services once more, without a whole frame.
        Settle();
        using var entered = _game.Loop.Enter();
        Services.Tick();
    }

    public void Dispose() => Services.Dispose();

    private sealed class NoAutoSaves : IAutoSaveService
    {
        public event Action<bool>? OnSaving { add { } remove { } }

        public event Action<bool>? OnSaved { add { } remove { } }

        public bool IsLastSaveGood => true;

        public void UpdateAutoSave(float tick) { }

        public Task FlushOnPauseAsync() => Task.CompletedTask;

        public Task<bool> SaveInPeace() => Task.FromResult(true);

        public Task<bool> SaveBeforeLeaving() => Task.FromResult(true);

        public async Task<bool> Watch(Task saving)
        {
            await saving;
            return true;
        }
    }
}
