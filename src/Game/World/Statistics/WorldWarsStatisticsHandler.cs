using Foundation.Services;
using Game.Military.War;
using Game.World.Records;

namespace Game.World.Statistics;

/// <summary>Counts the player's attacks.</summary>
public sealed partial class WorldWarsStatisticsHandler : BaseWorldStatisticsHandler
{
    [Service] private IWorldWarManager _wars;

    public PlayerWarStatisticsData GetWarStatisticsData() => Statistics.WarsStatistics;

    protected override void SubscribeToEvents() => _wars.OnCompletedCountryBattle += CountBattle;

    protected override void UnsubscribeFromEvents() => _wars.OnCompletedCountryBattle -= CountBattle;

    private void CountBattle(CountriesBattleResultData battle)
    {
        var (attacker, defender) = (battle.AttackCountryBattleResult, battle.DefenceCountryBattleResult);
        var statistics = GetWarStatisticsData();
        if (IsMe(attacker.OwnerPlayerKey))
        {
            if (attacker.IsWin)
            {
                statistics.CountWinBattles++;
                statistics.TotalCountColonizedCountriesByWar++;
            }
            else
            {
                statistics.CountLosedBattles++;
            }

            statistics.TotalCountDestroyedEnemyUnits += defender.GetTotalArmiesLosses();
        }
        else if (IsMe(defender.OwnerPlayerKey))
        {
            statistics.TotalCountDestroyedEnemyUnits += attacker.GetTotalArmiesLosses();
        }
    }
}
