using Foundation.Logging;
using Game.Configuration.Keys;
using Game.Economy.Resources;
using Game.Military.Nuclear;
using Game.Military.War;
using Game.Session;
using Game.World.Countries;
using Game.World.Records;
using Worlds;

namespace Game.Tests.Military;

public sealed class NuclearTests : IDisposable
{
    private const string Home = PaperGame.Home;
    private const string Portugal = "portugal_country";

    private readonly PaperGame _game = new();
    private readonly PlayerData _me;
    private PlayedWorld _played;

    public NuclearTests()
    {
        _me = _game.MakeWorld().Player!;
        _played = new PlayedWorld(_game);
    }

    private INuclearService Strikes => _played.Get<INuclearService>();
    private IWorldStrategicResourcesManager Resources => _played.Get<IWorldStrategicResourcesManager>();

    public void Dispose()
    {
        _played.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void A_strike_is_paid_once_and_breaks_armies_but_wins_no_land()
    {
        EarnEverything();
        var countries = _played.Get<IWorldCountriesManager>();
        var (portugal, owner) = (countries.GetCountryGameData(Portugal)!, countries.GetCountryOwner(Portugal)!.Key);
        var before = PowerOfUnits();
        var reports = new List<WorldUnitAttackToCountryBattleResultData>();
        Strikes.OnStrikeShown += reports.Add;

        Assert.True(Launch(Portugal));
        Assert.False(Launch(Portugal));
        _played.Tick();

        Assert.Single(reports);
        Assert.InRange(_me.Balance, 0, 1000);
        Assert.All(Strikes.GetMissingResources(), resource => Assert.Equal(
            (resource.Key, 0), (resource.Key, Resources.GetResourceByKey(resource.Key)!.Count)));
        Assert.True(PowerOfUnits() < before / 2);
        Assert.Equal(owner, countries.GetCountryOwner(Portugal)!.Key);

        float PowerOfUnits() => portugal.Armies.GetAllAbstractArmies().Sum(army => army.GetCurrentTotalPower());
    }

    [Theory]
    [InlineData(0.1f, 0.03)]
    [InlineData(0.9f, 0.03)]
    [InlineData(2, 0.1)]
    public void A_strike_destroys_what_was_foretold(float timesItsPower, double tolerance)
    {
        EarnEverything();
        var target = _played.Get<IWorldCountriesManager>().GetCountryGameData(Portugal)!;
        var kinds = target.Armies.GetAllAbstractArmies().SelectMany(army => army.Units).ToList();
        var saved = _played.Get<IWorldCountriesManager>().GetCountryData(Portugal)!.Armies.GetAllAbstractArmies()
            .SelectMany(army => army.Units)
            .ToList();
        foreach (var (kind, record) in kinds.Zip(saved))
            record.TotalCount = (int)(timesItsPower * Strikes.GetPower() / kinds.Count / kind.PowerPerUnit.Value);

        var (forecast, before) = (Strikes.ForecastDamage(target), Power());
        Assert.True(Launch(Portugal));
        Assert.InRange(before - Power(), (1 - tolerance) * forecast, (1 + tolerance) * forecast);

        float Power() => target.Armies.GetAllAbstractArmies().Sum(army => army.GetCurrentTotalPower());
    }

    [Theory]
    [InlineData("money")]
    [InlineData("resources")]
    [InlineData("rest")]
    [InlineData("a foreign target")]
    [InlineData("a target")]
    public void A_strike_that_lacks_something_is_refused_and_costs_nothing(string lacking)
    {
        EarnEverything();
        if (lacking == "money")
            _me.Balance = Strikes.GetPrice() - 1;
        else if (lacking == "resources")
            Resources.RemoveStrategicResourceFromCountry(Home, ResourceKeys.AICore, 1);
        else if (lacking == "rest")
            _game.World.NuclearBombTimer = 1;

        var before = (_me.Balance, Resources.GetResourceByKey(ResourceKeys.Uranium)!.Count);
        Assert.False(Launch(lacking switch { "a foreign target" => Home, "a target" => "nowhere", _ => Portugal }));
        Assert.Equal(before, (_me.Balance, Resources.GetResourceByKey(ResourceKeys.Uranium)!.Count));
    }

    [Fact]
    public void The_crew_rests_in_game_time_also_after_the_game_is_loaded()
    {
        EarnEverything();
        Assert.True(Launch(Portugal));
        var whole = Strikes.SecondsRemaining;
        _played.Play(10);
        var left = Strikes.SecondsRemaining;
        Assert.InRange(whole - left, 9, 11);

        _played = _played.LoadAgain();
        Assert.InRange(Strikes.SecondsRemaining, left - 2, left);
        _played.Play(left + 2);
        Assert.True(Strikes.IsTimerReady());
        Assert.Equal(0, Strikes.SecondsRemaining);
    }

    [Fact]
    public void A_strike_that_cannot_be_shown_still_counts()
    {
        _played.Dispose();
        _played = new PlayedWorld(_game, new BrokenPicture(new InvalidOperationException("There is no picture.")));
        EarnEverything();
        Assert.True(Launch(Portugal));
        Assert.False(Strikes.IsTimerReady());
    }

    [Fact]
    public void Whoever_leaves_during_a_strike_causes_no_error()
    {
        _played.Dispose();
        _played = new PlayedWorld(_game, new BrokenPicture(new OperationCanceledException()));
        EarnEverything();
        var log = LoggingSystem.Listen();

        Assert.True(Strikes.Launch(Portugal).IsCanceled);
        Assert.Empty(log.Errors);
    }

    private bool Launch(string country) => _game.Wait(() => Strikes.Launch(country));

    private void EarnEverything()
    {
        _me.Balance = Strikes.GetPrice();
        Resources.SetUnlimitedStorageState(isUnlimited: true);
        foreach (var price in Strikes.GetMissingResources())
            Resources.GetResourceByKey(price.Key)?.Count = price.Amount;

        Strikes.SkipTimer();
        Assert.True(Strikes.CanLaunch());
    }

    private sealed class BrokenPicture(Exception failure) : IMapAnimations
    {
        public Task FlyIn(string countryKey) => Task.CompletedTask;

        public Task PlayBattle(CountriesBattleResultData battle, bool flyThere, CancellationToken stop) => Task.CompletedTask;

        public Task PlayStrike(WorldUnitAttackToCountryBattleResultData strike, System.Numerics.Vector2 place) => Task.CompletedTask;

        public Task PlayNuclearStrike(WorldUnitAttackToCountryBattleResultData strike) => Task.FromException(failure);
    }
}
