using Foundation.Services;
using Game.Military.Armies;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Records;

namespace Game.World.Statistics;

/// <summary>Counts military actions that raise no event of their own.</summary>
public interface IWorldMilitaryStatisticHandler
{
    void HandleMilitaryPurchase(float price);

    void HandleSubmarineAttack();

    void HandleNuclearAttack();
}

/// <summary>Counts what the player's armies cost, win and lose.</summary>
public sealed partial class WorldMilitaryStatisticsHandler : BaseWorldStatisticsHandler, IWorldMilitaryStatisticHandler
{
    [Service] private MainThreadDispatcher _dispatcher;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IGameArmyUpdateHandler _armyUpdates;
    [Service] private IWorldWarManager _wars;
    [Service] private IWorldArmyManager _armies;
    private bool _isPowerOld;

    /// <summary>Countries that have a new owner, but still the army of the old one.</summary>
    private int _handedOver;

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
        _countries.OnPlayerLostCountry += NoteHandOver;
        _countries.OnPlayerColonizedCountry += CountColonies;
        _armyUpdates.OnGameCountryArmyUpdated += CountPower;
    }

    protected override void UnsubscribeFromEvents()
    {
        _wars.OnCompletedCountryBattle -= CountBattle;
        _wars.OnCompletedLiberationBattle -= CountBattle;
        _countries.OnPlayerLostCountry -= NoteHandOver;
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

    private void NoteHandOver(PlayerData loser, PlayerCountryData country) => _handedOver++;

    private void CountColonies(PlayerCountryData country, PlayerData loser, PlayerData owner)
    {
        _handedOver--;
        CountPower();
        if (IsMe(owner.Key))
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
            if (!IsDisposed && _handedOver == 0)
                GetMilitaryStatisticsData().MaxMilitaryPower =
                    Math.Max(GetMilitaryStatisticsData().MaxMilitaryPower, _armies.GetPlayerTotalPower(MyPlayer));
        });
    }
}
