using Foundation.Services;
using Game.Military.Armies;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Records;

namespace Game.World.Statistics;

/// <summary>Hears of military actions that raise no event of their own.</summary>
public interface IWorldMilitaryStatisticHandler
{
    void HandleMilitaryPurchase(float price);

    void HandleSubmarineAttack();

    void HandleNuclearAttack();
}

/// <summary>Counts what the player's armies cost, win and lose.</summary>
public sealed class WorldMilitaryStatisticsHandler : BaseWorldStatisticsHandler, IWorldMilitaryStatisticHandler
{
    private bool _isPowerOld;
    private MainThreadDispatcher _dispatcher = null!;
    private IWorldCountriesManager _countries = null!;
    private IGameArmyUpdateHandler _armyUpdates = null!;
    private IWorldWarManager _wars = null!;
    private IWorldArmyManager _armies = null!;

    public void Construct(
        MainThreadDispatcher dispatcher,
        IWorldCountriesManager countries,
        IGameArmyUpdateHandler armyUpdates,
        IWorldWarManager wars,
        IWorldArmyManager armies)
    {
        _armies = armies;
        _dispatcher = dispatcher;
        _countries = countries;
        _armyUpdates = armyUpdates;
        _wars = wars;
    }

    /// <summary>Some begin the game with colonies.</summary>
    public override void Init() => CountColonies();

    public PlayerMilitaryStatisticsData GetMilitaryStatisticsData() => Statistics.MilitaryStatistics;

    public void HandleMilitaryPurchase(float price) => GetMilitaryStatisticsData().TotalMilitaryInvestment += price;

    public void HandleSubmarineAttack() => GetMilitaryStatisticsData().TotalSubmarineAttacks++;

    public void HandleNuclearAttack() => GetMilitaryStatisticsData().TotalNuclearAttacks++;

    protected override void SubscribeToEvents()
    {
        _wars.OnCompletedCountryBattle += CountBattle;
        _wars.OnCompletedLiberationBattle += CountBattle;
        _countries.OnPlayerColonizedCountry += CountColonies;
        _armyUpdates.OnGameCountryArmyUpdated += CountPower;
    }

    protected override void UnsubscribeFromEvents()
    {
        _wars.OnCompletedCountryBattle -= CountBattle;
        _wars.OnCompletedLiberationBattle -= CountBattle;
        _countries.OnPlayerColonizedCountry -= CountColonies;
        _armyUpdates.OnGameCountryArmyUpdated -= CountPower;
    }

    private void CountBattle(CountriesBattleResultData battle)
    {
        var (attacker, defender) = (battle.AttackCountryBattleResult, battle.DefenceCountryBattleResult);
        var isAttacking = IsMe(attacker.OwnerPlayerKey);
        if (!isAttacking && !IsMe(defender.OwnerPlayerKey))
            return;

        var (mine, enemy) = isAttacking ? (attacker, defender) : (defender, attacker);
        var statistics = GetMilitaryStatisticsData();
        if (mine.IsWin)
            statistics.TotalWins++;
        else
            statistics.TotalLosses++;

        if (battle.IsLiberation && isAttacking && mine.IsWin)
            statistics.TotalLiberatedColonies++;

        statistics.Winrate = 100f * statistics.TotalWins / (statistics.TotalWins + statistics.TotalLosses);
        statistics.TotalArmyUnitsLosses += mine.GetTotalArmiesLosses();
        statistics.TotalEnemiesArmyUnitsLosses += enemy.GetTotalArmiesLosses();
    }

    private void CountColonies(PlayerCountryData country, PlayerData loser, PlayerData owner)
    {
        if (!IsMe(owner.Key))
            return;

        CountPower();
        CountColonies();
    }

    private void CountColonies()
    {
        var statistics = GetMilitaryStatisticsData();
        statistics.MaxColoniesCount = Math.Max(statistics.MaxColoniesCount, MyPlayer.ColonizedCountriesKeys.Count);
    }

    private void CountPower(GameArmyUpdateArgs update) => CountPower();

    /// <summary>One skill changes hundreds of armies at once, but their power has to be added up only once.</summary>
    private void CountPower()
    {
        if (_isPowerOld)
            return;

        _isPowerOld = true;
        _dispatcher.Enqueue(() =>
        {
            _isPowerOld = false;
            if (!IsDisposed)
                GetMilitaryStatisticsData().MaxMilitaryPower =
                    Math.Max(GetMilitaryStatisticsData().MaxMilitaryPower, _armies.GetPlayerTotalPower(MyPlayer));
        });
    }
}
