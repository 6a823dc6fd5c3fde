using Game.Economy.Boosts;
using Game.Economy.Loans;
using Game.Economy.Money;
using Game.Saving;
using Game.Session;
using Game.World.Records;
using Worlds;

namespace Game.Tests.Economy;

public sealed class IncomeBoostTests : IDisposable
{
    private readonly PaperGame _game = new();
    private readonly PlayerData _me;
    private readonly GlobalSaveData _save;
    private PlayedWorld _world;

    public IncomeBoostTests()
    {
        _game.MakeWorld();
        _me = _game.World.Player!;
        _save = _game.Wait(_game.Program.Get<IGlobalSaveService>().GetData);
        _save.IncomeBoostsSecondsDurationLeft.Clear();
        _save.LastFreeIncomeBoostTime = default;
        _world = new PlayedWorld(_game);
    }

    private IIncomeBoostService Boosts => _world.Get<IIncomeBoostService>();

    private double Income => _world.Get<IGameplayEconomyManager>().GetPlayerIncome(_me);

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void Boosts_multiply_each_other_last_longer_when_bought_again_and_end_once()
    {
        var usual = Income;
        var states = new List<bool>();
        Boosts.OnStateChanged += states.Add;

        Boosts.ActivateIncomeBoostWithPercentage(100, 0);
        Boosts.ActivateIncomeBoostWithPercentage(0, 100);
        Assert.False(Boosts.IsActive);

        // Older rewards name the factor.
        Boosts.ActivateIncomeBoostWithPercentage(2, 3);
        Boosts.ActivateIncomeBoostWithPercentage(100, 3);
        Boosts.ActivateIncomeBoostWithPercentage(50, 2);
        Assert.Equal(3 * usual, Income, 0.001);
        Assert.Equal(usual, Boosts.GetIncomeEndingWithin(3), 0.001);
        Assert.Equal(2 * usual, Boosts.GetIncomeEndingWithin(10), 0.001);
        Assert.Equal(TimeSpan.FromSeconds(2), Boosts.NextEnd.Left);
        Assert.Equal(usual, Boosts.NextEnd.Income, 0.001);

        PlayRealSeconds(3);
        Assert.Equal(2 * usual, Income, 0.001);

        PlayRealSeconds(4);
        Assert.Equal(usual, Income, 0.001);
        Assert.Equal([true, true, true, false], states);
        Assert.Empty(_save.IncomeBoostsSecondsDurationLeft);
    }

    [Fact]
    public void A_boost_doubles_the_income_at_any_speed()
    {
        const int seconds = 5;
        var (usual, time) = (Income, _world.Get<IGameTimeManager>());
        Boosts.ActivateIncomeBoostWithPercentage(100, seconds);

        foreach (var speed in (int[])[6, 1, 3])
        {
            time.SetGameTimeScale(speed, isSetCurrentNormalTime: true);
            Assert.Equal(2 * usual, Income, 0.001);
            Assert.Equal(Boosts.GetMoneyFrom(100, seconds), seconds * speed * usual, 0.01);
            Assert.Equal(Income - usual, Boosts.GetIncomeEndingWithin(seconds * speed), 0.001);
        }

        Boosts.ActivateIncomeBoostWithPercentage(100, seconds);
        PlayRealSeconds(2 * seconds - 1);
        Assert.True(Boosts.IsActive);
        PlayRealSeconds(2);
        Assert.Equal(usual, Income, 0.001);
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 0)]
    [InlineData(2, 250)]
    [InlineData(3, 0)]
    [InlineData(3, 250)]
    [InlineData(3, 250, 100, 30)]
    [InlineData(3, 250, 400, 100)]
    [InlineData(1, 0, 400, 300)]
    public void A_boost_brings_what_it_promises_also_while_the_fastest_speed_or_another_boost_ends(
        int speed, int secondsAtThatSpeed, int running = 0, int secondsOfRunning = 0)
    {
        const int seconds = 180;
        var (without, promised) = Earn(isBought: false);
        Assert.Equal(promised, Earn(isBought: true).Money - without, 0.01 * promised);

        (double Money, double Promised) Earn(bool isBought)
        {
            using var same = new IncomeBoostTests();
            same._world.Get<IGameTimeManager>().SetTemporaryGameTimeScale(speed, isSetCurrentNormalTime: true);
            same.PlayRealSeconds(secondsAtThatSpeed);
            same.Boosts.ActivateIncomeBoostWithPercentage(running, secondsOfRunning);
            var promise = same.Boosts.GetMoneyFrom(100, seconds);
            if (isBought)
                same.Boosts.ActivateIncomeBoostWithPercentage(100, seconds);

            var before = same._me.Balance;
            same.PlayRealSeconds(seconds + secondsOfRunning + 10);
            return (same._me.Balance - before, promise);
        }
    }

    [Fact]
    public void Who_is_safe_by_his_overtime_is_not_near_ruin_when_he_only_plays_more_slowly()
    {
        var (economy, time) = (_world.Get<IGameplayEconomyManager>(), _world.Get<IGameTimeManager>());
        _world.Get<IWorldLoanManager>().TakeLoan(2000);
        Boosts.ActivateIncomeBoostWithPercentage(100, 100);
        time.SetTemporaryGameTimeScale(GameTimeManager.MaxTimeScale, isSetCurrentNormalTime: true);
        _me.Balance += economy.MoneyToSurvive + 50;
        Assert.False(economy.IsNearRuin);

        time.SetGameTimeScale(time.DefaultNormalTime, isSetCurrentNormalTime: true);
        Assert.False(economy.IsNearRuin);
    }

    [Fact]
    public void A_boost_of_older_versions_goes_on()
    {
        _world.Dispose();
        (_save.IncomeBoostSecondsDurationLeft, _save.IncomeBoostX5SecondsDurationLeft) = (30, 0);
        _save.IncomeBoostsSecondsDurationLeft = new() { [5] = 10, [100] = 20 };

        _world = new PlayedWorld(_game);

        Assert.Equal([(100, 50), (400, 10)], _save.IncomeBoostsSecondsDurationLeft.Select(left => (left.Key, left.Value)).Order());
        Assert.Equal((0, 1), (_save.IncomeBoostSecondsDurationLeft, Boosts.TimeLeft.Share));
    }

    [Fact]
    public void After_a_break_a_boost_tells_how_much_of_it_is_gone()
    {
        Boosts.ActivateIncomeBoostWithPercentage(100, 20);
        PlayRealSeconds(10);
        _world = _world.LoadAgain().LoadAgain();
        Assert.Equal(0.5, Boosts.TimeLeft.Share, 0.1);

        Boosts.ActivateIncomeBoostWithPercentage(100, 20);
        Assert.Equal(0.75, Boosts.TimeLeft.Share, 0.1);
    }

    [Fact]
    public void There_is_one_gift_a_day()
    {
        using var mainThread = _game.Loop.Enter();
        Assert.True(Boosts.IsDailyRewardAvailable());
        var before = _me.Balance;
        Boosts.ClaimDailyInstantIncome(100);
        Assert.Equal(before + 100 * Income, _me.Balance, 0.01);

        Boosts.ClaimDailyInstantIncome(100);
        Boosts.ClaimDailyReward(100);
        Assert.Equal((before + 100 * Income, false), (_me.Balance, Boosts.IsActive));

        // The world is still being saved with its money.
        _game.Wait(async () =>
        {
            while (_save.LastFreeIncomeBoostTime == default)
                await Task.Yield();

            _game.Time.Advance(TimeSpan.FromDays(1));
            while (!Boosts.IsDailyRewardAvailable())
                await Task.Yield();
        });
    }

    private void PlayRealSeconds(int seconds)
    {
        for (var frame = 0; frame < seconds * 10; frame++)
            _world.Tick();
    }
}
