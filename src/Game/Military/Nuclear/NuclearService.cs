using Foundation.Logging;
using Foundation.Services;
using Game.Economy.Money;
using Game.Economy.Resources;
using Game.Military.Units;
using Game.Military.War;
using Game.Progress.SkillTree;
using Game.Session;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;
using Game.World.Statistics;

namespace Game.Military.Nuclear;

/// <summary>The nuclear strike of the player at this computer. It can't be stopped.</summary>
public interface INuclearService
{
    /// <summary>Gives the seconds until the next strike is possible, once a second.</summary>
    event Action<int>? OnTimerUpdated;

    /// <summary>The player has seen a strike, and its report can be shown.</summary>
    event Action<WorldUnitAttackToCountryBattleResultData>? OnStrikeShown;

    int SecondsRemaining { get; }

    void Init();

    /// <param name="seconds">Game time since the last call.</param>
    void Tick(float seconds);

    /// <summary>Whether the waiting time is over and the player has everything that a strike costs.</summary>
    bool CanLaunch();

    bool IsTimerReady();

    /// <summary>All resources that a strike takes, and whether the player has enough of each.</summary>
    IEnumerable<MissingResourcesArg> GetMissingResources();

    double GetPrice();

    /// <summary>The army power that a strike destroys at most.</summary>
    float GetPower();

    /// <summary>How much army power a strike on the country is likely to destroy. Hospitals save some.</summary>
    float ForecastDamage(IGameCountryData target);

    /// <summary>Lets the crew rest no longer.</summary>
    void SkipTimer();

    /// <summary>Pays for a strike and carries it out in one step. The damage is done before the animation.</summary>
    /// <returns>
    /// Completes after the animation, and is cancelled when the player leaves during it. False, and nothing happens or is paid, where it
    /// isn't possible.
    /// </returns>
    Task<bool> Launch(string defenseCountryKey);
}

/// <inheritdoc cref="INuclearService"/>
public sealed partial class NuclearService : INuclearService
{
    [Service] private INuclearDataManager _settings;
    [Service] private IWorldDataManager _worldData;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldStrategicResourcesManager _resources;
    [Service] private IGameplayEconomyManager _economy;
    [Service] private IWorldWarManager _wars;
    [Service] private ShipAttackSystem _strikes;
    [Service] private IWorldMilitaryStatisticHandler _statistics;
    [Service] private IMapAnimations _animations;
    private float _passed;

    public event Action<int>? OnTimerUpdated;
    public event Action<WorldUnitAttackToCountryBattleResultData>? OnStrikeShown;

    public int SecondsRemaining => World.NuclearBombTimer;

    private WorldData World => _worldData.GetCurrentWorldData()!;

    // Begins with a full second, so that the time left is known from the first tick on.
    public void Init() => _passed = 1;

    public void Tick(float seconds)
    {
        if (IsTimerReady())
            return;

        _passed += seconds;
        var whole = (int)_passed;
        _passed -= whole;
        if (whole > 0)
            SetTimer(Math.Max(SecondsRemaining - whole, 0));
    }

    public bool CanLaunch() =>
        IsTimerReady()
            && _economy.CanBuy(_players.GetMyPlayerData().Key, GetPrice())
            && GetMissingResources().All(resource => resource.IsEnough);

    public bool IsTimerReady() => SecondsRemaining <= 0;

    public IEnumerable<MissingResourcesArg> GetMissingResources()
    {
        foreach (var price in _settings.GetRequiredResources())
            yield return new MissingResourcesArg(
                price.ResourceKey,
                price.ResourceCount,
                (_resources.GetResourceByKey(price.ResourceKey)?.Count ?? 0) >= price.ResourceCount);
    }

    public double GetPrice() => _settings.GetPrice();

    public float GetPower() => _settings.GetNuclearPower();

    public float ForecastDamage(IGameCountryData target) => _strikes.ForecastDamage(target, GetPower());

    public void SkipTimer() => SetTimer(0);

    public async Task<bool> Launch(string defenseCountryKey)
    {
        var me = _players.GetMyPlayerData();
        if (!CanLaunch() || me.IsPlayerCountry(defenseCountryKey) || _countries.GetCountryGameData(defenseCountryKey) is not { } target)
            return false;

        WorldUnitAttackToCountryBattleResultData? strike = null;
        _economy.Buy(me.Key, GetPrice(), () => strike = Strike(me, target));
        if (strike == null)
            return false;

        try
        {
            await _animations.PlayNuclearStrike(strike);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            // The strike counts, even if it could not be shown.
            LoggingSystem.LogException(failure, LogChannel.GameService);
        }

        OnStrikeShown.Tell(strike);
        return true;
    }

    private WorldUnitAttackToCountryBattleResultData Strike(PlayerData me, IGameCountryData target)
    {
        var strike = _wars.NuclearAttackToCountry(target, GetPower());
        foreach (var price in _settings.GetRequiredResources())
            _resources.RemoveStrategicResourceFromCountry(me.BaseCountryKey, price.ResourceKey, price.ResourceCount);

        // Before the strike is shown: a second one must not start meanwhile.
        _passed = 1;
        SetTimer(_settings.GetCooldownSeconds());
        _statistics.HandleNuclearAttack();
        _statistics.HandleMilitaryPurchase((float)GetPrice());
        return strike;
    }

    private void SetTimer(int seconds)
    {
        World.NuclearBombTimer = seconds;
        OnTimerUpdated.Tell(seconds);
    }
}
