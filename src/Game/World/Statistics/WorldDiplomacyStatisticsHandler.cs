using Foundation.Services;
using Foundation.Time;
using Game.Diplomacy;
using Game.World.Records;

namespace Game.World.Statistics;

/// <summary>Counts the player's allies, and his missions abroad.</summary>
public sealed partial class WorldDiplomacyStatisticsHandler : BaseWorldStatisticsHandler
{
    private const double SecondsBetweenCounts = 30;

    private readonly CancellationTokenSource _disposed = new();

    [Service] private IDiplomaticRelationsService _relations;
    [Service] private IBusinessMissionService _businessMissions;
    [Service] private IStealMissionService _stealMissions;
    private bool _isCounting;

    public PlayerDiplomacyStatisticsData GetDiplomacyStatistics() => Statistics.DiplomacyStatisticsData;

    public override void Init()
    {
        if (_isCounting)
            return;

        _isCounting = true;
        KeepCountingAllies(_disposed.Token).Forget();
    }

    public override void Dispose()
    {
        _disposed.Cancel();
        base.Dispose();
    }

    protected override void SubscribeToEvents()
    {
        _stealMissions.OnMissionStarted += CountStealMission;
        _businessMissions.OnMissionStarted += CountBusinessMission;
    }

    protected override void UnsubscribeFromEvents()
    {
        _stealMissions.OnMissionStarted -= CountStealMission;
        _businessMissions.OnMissionStarted -= CountBusinessMission;
    }

    private void CountStealMission(StealMission mission)
    {
        GetDiplomacyStatistics().TotalStealMissionsCount++;
        if (mission.StealMissionOutcome == StealMissionOutcome.Killed)
            GetDiplomacyStatistics().TotalScoutsDiedCount++;
    }

    private void CountBusinessMission(BusinessMission mission) => GetDiplomacyStatistics().TotalBusinessMissionsCount++;

    private async Task KeepCountingAllies(CancellationToken token)
    {
        var me = MyPlayer;
        var others = Players.GetAllPlayersData().FindAll(player => player != me);
        while (true)
        {
            // A people whose country he holds is his own, however much it likes him.
            var allies = 0;
            foreach (var player in others)
                allies += _relations.IsPlayerAlly(me.Key, player.Key) && !me.ColonizedCountriesKeys.Contains(player.BaseCountryKey) ? 1 : 0;

            GetDiplomacyStatistics().TotalAllies = allies;
            await Delay.Game(SecondsBetweenCounts, token);
        }
    }
}
