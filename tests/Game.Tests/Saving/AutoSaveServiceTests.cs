using Foundation.Services;
using Foundation.Time;
using Game.Economy.Money;
using Game.Military.War;
using Game.Saving;
using Game.Session;
using Game.World;
using Game.World.Records;
using Worlds;

namespace Game.Tests.Saving;

public sealed class AutoSaveServiceTests : IDisposable
{
    private readonly MainLoop _loop = new();
    private readonly GameTimeManager _time = new();
    private readonly IWorldDataManager _world = StandIn.For<IWorldDataManager>();
    private readonly IGameManager _game = StandIn.For<IGameManager>();
    private readonly IGameplayEconomyManager _economy = StandIn.For<IGameplayEconomyManager>();
    private readonly IWorldWarManager _wars = StandIn.For<IWorldWarManager>();
    private readonly IApplication _application = StandIn.For<IApplication>();
    private readonly AutoSaveService _saves = new();
    private readonly MainLoop.Entered _entered;
    private TaskCompletionSource _writing = new();
    private bool _isWorthSaving = true;
    private bool _isNearRuin;
    private bool _isFighting;
    private readonly List<bool> _answers = [];
    private int _saved;

    public AutoSaveServiceTests()
    {
        _entered = _loop.Enter();
        _time.Construct(_loop.Clock, null, null, null);
        _time.Initialize();
        StandIn.Answer(_world, nameof(_world.GetCurrentWorldData), _ => new WorldData());
        StandIn.Answer(_world, nameof(_world.SaveGameState), type =>
        {
            Assert.Equal(SaveType.Auto, type[0]);
            _saved++;
            return _writing.Task;
        });
        StandIn.Answer(_game, "get_" + nameof(_game.IsWorthSaving), _ => _isWorthSaving);
        StandIn.Answer(_game, nameof(_game.SetPauseGameState), pause =>
        {
            if ((bool)pause[0]!)
                _time.PauseGameTime(pause[1]!);
            else
                _time.ResumeGameTime(pause[1]!, isHardResume: false);
            return null;
        });
        StandIn.Answer(_economy, "get_" + nameof(_economy.IsNearRuin), _ => _isNearRuin);
        StandIn.Answer(_wars, "get_" + nameof(_wars.IsPlayerFighting), _ => _isFighting);
        _saves.Construct(_world, _game, _time, _economy, _wars, _application, _loop.Clock);
        _saves.Initialize();
    }

    public void Dispose()
    {
        _saves.Dispose();
        _entered.Dispose();
    }

    [Fact]
    public void Every_minute_of_the_game_is_saved_and_the_game_holds_its_breath()
    {
        var signs = new List<bool>();
        _saves.OnSaving += signs.Add;
        Play(59.5f);
        Assert.Equal(0, _saved);

        Play(0.5f);
        Assert.Equal(1, _saved);
        Assert.True(_time.IsPaused());

        // While a save is written, neither time nor another speed starts a second one.
        Play(100);
        _time.SetGameTimeScale(3, isSetCurrentNormalTime: true);
        Assert.Equal(0, _loop.Clock.TimeScale);
        Assert.Equal(1, _saved);

        Write();
        Assert.Equal(3, _loop.Clock.TimeScale);
        Assert.Equal([true, false], signs);

        Play(59.5f);
        Assert.Equal(1, _saved);
        Play(0.5f);
        Assert.Equal(2, _saved);
    }

    [Fact]
    public void The_player_sees_his_battle_to_the_end_before_the_game_is_saved()
    {
        _isFighting = true;
        Play(70);
        Assert.Equal(0, _saved);

        _isFighting = false;
        Play(0.5f);
        Assert.Equal(1, _saved);
    }

    [Fact]
    public void Neither_a_reward_nor_another_window_ends_a_battle_early_and_both_are_saved_after_it()
    {
        _isFighting = true;
        Note(_saves.SaveInPeace());
        StandIn.Raise(_application, nameof(_application.OnFocusChanged), false);
        Play(10);
        Assert.Equal(0, _saved);

        _isFighting = false;
        Play(0.5f);
        Assert.Equal((1, 0), (_saved, _answers.Count));

        // Changes that came while the save was written need another save.
        Note(_saves.SaveInPeace());
        Write();
        Assert.Equal([true], _answers);
        Play(0.5f);
        Write();
        Assert.Equal(2, _saved);
        Assert.Equal([true, true], _answers);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_reward_near_ruin_waits_until_the_country_is_saved_or_the_world_is_left(bool isRescued)
    {
        _isNearRuin = true;
        Note(_saves.SaveInPeace());
        Play(100);
        Assert.Equal((0, 0), (_saved, _answers.Count));

        if (isRescued)
        {
            _isNearRuin = false;
            Play(0.5f);
            Write();
        }

        _saves.Dispose();
        Assert.Equal([isRescued], _answers);
    }

    [Fact]
    public void A_save_that_fails_is_reported_and_tried_again_soon_while_the_game_goes_on()
    {
        var results = new List<bool>();
        _saves.OnSaved += results.Add;
        _saves.OnSaving += _ => throw new InvalidOperationException("The sign fell off.");
        Play(60);
        _writing.SetException(new IOException("The disk is full."));
        Write();
        Assert.False(_time.IsPaused());

        Play(4.5f);
        Assert.Equal(1, _saved);
        Play(0.5f);
        Assert.Equal(2, _saved);
        Assert.False(_saves.IsLastSaveGood);

        Write();
        Assert.True(_saves.IsLastSaveGood);
        Assert.Equal([false, true], results);
    }

    [Fact]
    public void The_first_saves_of_a_new_game_are_reported_too()
    {
        _saves.Watch(Task.FromException(new IOException("The disk is full."))).Forget();
        Assert.False(_saves.IsLastSaveGood);
        Assert.False(_time.IsPaused());

        Play(5);
        Assert.Equal(1, _saved);
    }

    [Fact]
    public void Turning_to_another_window_saves_the_game_but_not_twice()
    {
        StandIn.Raise(_application, nameof(_application.OnFocusChanged), false);
        Write();
        Assert.Equal(1, _saved);

        Wait(10);
        StandIn.Raise(_application, nameof(_application.OnFocusChanged), false);
        Assert.Equal(1, _saved);

        Wait(6);
        StandIn.Raise(_application, nameof(_application.OnFocusChanged), true);
        Assert.Equal(1, _saved);
        StandIn.Raise(_application, nameof(_application.OnFocusChanged), false);
        Assert.Equal(2, _saved);
    }

    [Fact]
    public void The_last_save_holds_what_happened_while_the_one_before_was_written()
    {
        Play(60);
        var leaving = _saves.SaveBeforeLeaving();
        Assert.Equal(1, _saved);

        Write();
        Assert.Equal(2, _saved);
        Assert.False(leaving.IsCompleted);

        _writing.SetException(new IOException("The disk is full."));
        Write();
        Assert.True(leaving.IsCompletedSuccessfully);
        Assert.False(_loop.Clock.TimeScale == 0);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void A_world_that_is_lost_or_as_good_as_lost_never_becomes_the_newest_save(bool isWorthSaving, bool isNearRuin)
    {
        (_isWorthSaving, _isNearRuin) = (isWorthSaving, isNearRuin);
        Play(200);
        StandIn.Raise(_application, nameof(_application.OnFocusChanged), false);
        Assert.Equal(0, _saved);

        // A lost world can be left without a question, any other can't.
        Note(_saves.SaveBeforeLeaving());
        Assert.Equal([!isWorthSaving], _answers);
        Assert.Equal(0, _saved);
    }

    /// <summary>Adds the result of the save to the answers once it is known.</summary>
    private async void Note(Task<bool> save) => _answers.Add(await save);

    private void Play(float seconds)
    {
        for (var left = seconds; left > 0; left -= 0.5f)
            _saves.UpdateAutoSave(0.5f);
    }

    private void Wait(double seconds)
    {
        for (var left = seconds; left > 0; left -= 0.1)
            _loop.Step(0.1);
    }

    /// <summary>Lets the disk finish.</summary>
    private void Write()
    {
        var writing = _writing;
        _writing = new TaskCompletionSource();
        writing.TrySetResult();
        for (var frame = 0; frame < 5; frame++)
            _loop.Step(0);
    }
}
