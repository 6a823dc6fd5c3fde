using Foundation.Services;
using Game.Economy.Trading;
using Game.World.Records;

namespace Game.World.Statistics;

/// <summary>Counts what trade brings the player, and what it costs him.</summary>
public sealed partial class WorldTradingsStatisticsHandler : BaseWorldStatisticsHandler
{
    [Service] private IWorldTradingsMissionsManager _missions;

    public PlayerTradingStatisticsData GetTradingStatistics() => Statistics.TradingStatisticsData;

    protected override void SubscribeToEvents() => _missions.OnCompletedMission += CountMission;

    protected override void UnsubscribeFromEvents() => _missions.OnCompletedMission -= CountMission;

    private void CountMission(TradingMissionData mission)
    {
        var statistics = GetTradingStatistics();
        statistics.TotalCountCompletedTradingMissions++;
        statistics.TotalTradingProfit += mission.IncomeReward;
        statistics.TotalResourcesReceived += mission.RewardResources.Sum(resource => resource.Count);
        statistics.TotalResourcesSpent += mission.RequiredResources.Sum(resource => resource.Count);
    }
}
