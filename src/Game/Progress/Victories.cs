using Foundation.Services;
using Foundation.Time;
using Game.Saving;
using Game.Session;
using Game.World;

namespace Game.Progress;

/// <summary>Keeps the player's earliest victory on each difficulty, so that he can beat it in his next game.</summary>
public sealed class Victories : BaseDisposableEventSubscriber, IInitializable
{
    private IGameManager _game = null!;
    private IGlobalSaveService _saves = null!;
    private IWorldDataManager _world = null!;

    /// <summary>The earliest one before this game was won; none for the first.</summary>
    public Victory? Before { get; private set; }

    /// <summary>The victory in this game. None in a custom game: its rules can be as easy as anybody likes.</summary>
    public Victory? Now { get; private set; }

    public void Construct(IGameManager game, IGlobalSaveService saves, IWorldDataManager world) => (_game, _saves, _world) = (game, saves, world);

    public void Initialize() => EnsureSubscribed();

    protected override void SubscribeToEvents() => _game.OnWonGame += Remember;

    protected override void UnsubscribeFromEvents() => _game.OnWonGame -= Remember;

    private void Remember() => Save().Forget();

    private async Task Save()
    {
        if (_world.GetCurrentWorldData() is not { CustomData: null, Difficulty.DifficultyKey: var difficulty, Player: { } me } world)
            return;

        Now = new Victory { Date = world.GameTime.Date, HomeKey = me.BaseCountryKey };
        var data = await _saves.GetData();
        Before = data.Victories.GetValueOrDefault(difficulty);
        if (Before is not null && Before.Date <= Now.Date)
            return;

        data.Victories[difficulty] = Now;
        await _saves.SaveData(data);
    }
}
