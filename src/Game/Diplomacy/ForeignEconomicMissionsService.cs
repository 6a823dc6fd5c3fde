/*
 * Plans missions abroad, hands them to the timed mission service and applies their results when
 * that service reports them finished. StartMission checks the request, and GenerateMission draws
 * the whole reward in advance; for theft the outcome is drawn then too. When time is up,
 * HandleMissionCompleted picks out the missions of its own type, lets CompleteMission pay or
 * punish, and only then tells the listeners. ForeignEconomicMissionProvider.Init has to subscribe
 * both services before a mission ends, since results are applied nowhere else.
 */
using Foundation.Randoms;
using Foundation.Services;
using Game.Configuration.Keys;
using Game.Economy.Money;
using Game.Economy.Resources;
using Game.Exploration;
using Game.Session;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.Diplomacy;

/// <summary>Sends researchers of the player at this computer abroad, and applies the results when they are back.</summary>
public interface IForeignEconomicMissionsService<T>
    where T : ForeignEconomicMission
{
    /// <summary>
    /// Told only after the timed mission service has accepted the mission; a refused request raises
    /// nothing.
    /// </summary>
    event Action<T>? OnMissionStarted;

    /// <summary>All is paid, or lost.</summary>
    event Action<T>? OnMissionCompleted;

    bool CanStartNewMission();

    int GetFreeExplorersCount();
}

/// <summary>Sends researchers to do business abroad. They always bring something, and make friends.</summary>
public interface IBusinessMissionService : IForeignEconomicMissionsService<BusinessMission>
{
    void StartBusinessMission(string targetCountryKey, int explorersCount);
}

/// <summary>Sends researchers to steal abroad. They bring more than business, unless they are caught.</summary>
public interface IStealMissionService : IForeignEconomicMissionsService<StealMission>
{
    void StartStealMission(string targetCountryKey, int explorersCount);
}

/// <summary>Sends people abroad, to do business or to steal.</summary>
public interface IForeignEconomicMissionProvider
{
    void Init();
}

/// <inheritdoc cref="IForeignEconomicMissionProvider"/>
public sealed partial class ForeignEconomicMissionProvider : IForeignEconomicMissionProvider
{
    [Service] private BusinessMissionService _business;
    [Service] private StealMissionService _theft;

    /// <summary>
    /// Nothing else in these services reacts to a finished mission, so without this subscription it
    /// would end with no payment, no change of relations and no losses.
    /// </summary>
    public void Init()
    {
        _theft.EnsureSubscribed();
        _business.EnsureSubscribed();
    }
}

/// <summary>What business and theft have in common.</summary>
public abstract partial class BaseForeignEconomicMissionService<T> : BaseDisposableEventSubscriber, IForeignEconomicMissionsService<T>
    where T : ForeignEconomicMission, new()
{
    [Service] private ITimedMissionService _missions;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldStrategicResourcesManager _resources;
    [Service] private IGameplayEconomyManager _economy;
    [Service] private IDiplomaticRelationsService _relations;

    public event Action<T>? OnMissionStarted;
    public event Action<T>? OnMissionCompleted;

    [Service] protected IForeignEconomicMissionsDataService Settings { get; private set; }
    [Service] protected IWorldExploringCountriesManager Explorations { get; private set; }
    [Service] protected IRandomSource Random { get; private set; }

    /// <summary>What one researcher is expected to bring.</summary>
    protected abstract (float Money, float Resources, float Relations) Expected { get; }

    /// <summary>By how much his money may differ from that.</summary>
    protected abstract (float Min, float Max) MISSION_REWARD_RANGE { get; }

    /// <summary>
    /// The same for resources. It is added to the expected amount, not multiplied with it: 8
    /// expected and a range of -3 to 4 give 5 to 12 for each researcher.
    /// </summary>
    protected abstract (float Min, float Max) MISSION_RESOURCES_RANGE { get; }

    public bool CanStartNewMission() => _missions.CanStartNewMission();

    public int GetFreeExplorersCount() => _missions.GetFreeExplorersCount();

    protected void StartMission(string targetCountryKey, int explorersCount)
    {
        // A request for nobody, for more researchers than are free or for an unknown country ends
        // here without an event or an exception, so the caller has to check beforehand if the
        // player should learn why.
        if (explorersCount <= 0
            || explorersCount > GetFreeExplorersCount()
            || _countries.GetCountryData(targetCountryKey) is not { } target)
            return;

        // The mission is complete, draws included, before it is handed over. If the start is
        // refused it is simply dropped, and the next try draws anew.
        var mission = GenerateMission(target, explorersCount);
        if (_missions.StartTimedMission(mission))
            OnMissionStarted.Tell(mission);
    }

    /// <summary>
    /// Money and resources are each drawn once and multiplied by the number of researchers, so luck
    /// is shared by the group. Three on business with 300 expected and a draw of 50 bring 3 * 350 =
    /// 1050, not three separate results. Resources are chosen by the country's base owner, with an
    /// empty key if it has none. The impact on relations has no draw.
    /// </summary>
    protected virtual T GenerateMission(PlayerCountryData target, int explorersCount) => new()
    {
        OwnerKey = _players.GetMyPlayerData().Key,
        TargetCountryKey = target.Key,
        ExplorersCount = explorersCount,
        Speed = Explorations.GetCurrentResearchersExploringSpeed(),
        TimeForMission = Settings.GetTimeForMission(),
        ProgressTime = new TimerTimeData(0, Settings.GetTimeForMission()),
        Reward = explorersCount * Draw(Expected.Money, MISSION_REWARD_RANGE),
        Resources =
        [
            .. _resources.GetRandomStrategicResourcesToCountry(
                target.BaseOwnerPlayerKey ?? "", explorersCount * Draw(Expected.Resources, MISSION_RESOURCES_RANGE))
                .Select(resource => new ResourceKeyCountPair { ResourceKey = resource.Key, ResourceCount = resource.Count }),
        ],
        RelationsImpact = explorersCount * Expected.Relations,
    };

    /// <summary>
    /// Runs before OnMissionCompleted is told, so whatever it writes into the mission is what
    /// listeners see.
    /// </summary>
    protected abstract void CompleteMission(PlayerData player, T mission);

    protected void Pay(PlayerData player, T mission)
    {
        _economy.AddMoneyToPlayer(player, mission.Reward);
        // The planned count is overwritten with what the call returns, so the mission afterwards
        // shows that result instead of the plan.
        foreach (var resource in mission.Resources)
            resource.ResourceCount =
                _resources.AddStrategicResourceToCountry(player.BaseCountryKey, resource.ResourceKey, resource.ResourceCount);
    }

    /// <summary>
    /// Changes the relation of the people whose home it is, also under a foreign ruler. The mission notes the real change: bonuses add to
    /// it, and the scale ends at 100.
    /// </summary>
    protected void ChangeRelation(PlayerData player, T mission)
    {
        var people = _countries.GetCountryData(mission.TargetCountryKey)?.BaseOwnerPlayerKey ?? "";
        // Has to be read before the change, or the difference would be zero. With 97 before, 15
        // planned and 100 after, the mission notes 3. The change goes both ways, but what is noted
        // is the player's side towards them.
        var before = _relations.GetRelationValueFromTo(player.Key, people);
        _relations.AddRelationValueFromTo(player.Key, people, mission.RelationsImpact, isBothWays: true);
        mission.RelationsImpact = _relations.GetRelationValueFromTo(player.Key, people) - before;
    }

    protected override void SubscribeToEvents() => _missions.OnMissionCompleted += HandleMissionCompleted;

    protected override void UnsubscribeFromEvents() => _missions.OnMissionCompleted -= HandleMissionCompleted;

    /// <summary>
    /// One draw around the expected value; the range is an offset in the same unit, so its lower
    /// end may be negative.
    /// </summary>
    private float Draw(float expected, (float Min, float Max) range) => expected + Random.Float(range.Min, range.Max);

    private void HandleMissionCompleted(PlayerData player, TimedMission mission)
    {
        // Both services hear of each finished timed mission, whatever its kind. Without this test
        // one would handle the other's missions.
        if (mission is not T mine)
            return;

        // Results first, then the event: listeners read the real resources, relations and losses
        // from the mission.
        CompleteMission(player, mine);
        OnMissionCompleted.Tell(mine);
    }
}

/// <inheritdoc cref="IBusinessMissionService"/>
public sealed class BusinessMissionService : BaseForeignEconomicMissionService<BusinessMission>, IBusinessMissionService
{
    protected override (float Money, float Resources, float Relations) Expected =>
        (Settings.GetBusinessRewardAmount(), Settings.GetBusinessRewardResourcesAmount(), Settings.GetPositiveRelationsImpact());

    protected override (float Min, float Max) MISSION_REWARD_RANGE => (-100, 100);

    protected override (float Min, float Max) MISSION_RESOURCES_RANGE => (-3, 4);

    public void StartBusinessMission(string targetCountryKey, int explorersCount) => StartMission(targetCountryKey, explorersCount);

    protected override void CompleteMission(PlayerData player, BusinessMission mission)
    {
        // Business has no risk, so both steps follow each time. Pay corrects the resource counts
        // and ChangeRelation the impact, each on its own fields.
        Pay(player, mission);
        ChangeRelation(player, mission);
    }
}

/// <inheritdoc cref="IStealMissionService"/>
public sealed class StealMissionService : BaseForeignEconomicMissionService<StealMission>, IStealMissionService
{
    protected override (float Money, float Resources, float Relations) Expected =>
        (Settings.GetStealRewardAmount(), Settings.GetStealRewardResourcesAmount(), -Settings.GetPositiveRelationsImpact());

    protected override (float Min, float Max) MISSION_REWARD_RANGE => (-150, 200);

    protected override (float Min, float Max) MISSION_RESOURCES_RANGE => (-2, 3);

    public void StartStealMission(string targetCountryKey, int explorersCount) => StartMission(targetCountryKey, explorersCount);

    /// <summary>The result is drawn at the start and saved with the mission, so that loading doesn't change it.</summary>
    protected override StealMission GenerateMission(PlayerCountryData target, int explorersCount)
    {
        // The reward is drawn even for a theft that will fail. It stays in the mission as a plan
        // and is paid only on success.
        var mission = base.GenerateMission(target, explorersCount);
        // One draw decides for the whole group, and both limits are compared with it, so the order
        // matters. With risks of 0.2 and 0.3, a draw of 0.1 means killed, 0.4 spotted and 0.7
        // success. Two separate draws would change the chances.
        var luck = Random.Double();
        mission.StealMissionOutcome =
            luck < Settings.GetRiskToBeingKilled() ? StealMissionOutcome.Killed
            : luck < Settings.GetRiskToBeingKilled() + Settings.GetRiskToBeingSpotted() ? StealMissionOutcome.Spotted
            : StealMissionOutcome.Success;
        return mission;
    }

    protected override void CompleteMission(PlayerData player, StealMission mission)
    {
        // Each outcome has a single effect: success pays and leaves relations alone, being spotted
        // costs relations and brings nothing, and being killed costs only researchers.
        switch (mission.StealMissionOutcome)
        {
            case StealMissionOutcome.Success:
                Pay(player, mission);
                break;
            case StealMissionOutcome.Spotted:
                ChangeRelation(player, mission);
                break;
            case StealMissionOutcome.Killed:
                // Counted before and after, because a downgrade need not take anybody away. If
                // three were sent and the total falls from 3 to 1, two are noted as lost.
                var before = Explorations.GetAllPlayerCountResearchers();
                // Each step takes back one level of the researcher upgrade, so it runs once for
                // each one sent.
                for (var explorer = 0; explorer < mission.ExplorersCount; explorer++)
                    Explorations.DowngradePlayerExploring(UpgradeKeys.CountResearchers);

                mission.LostExplorersCount = before - Explorations.GetAllPlayerCountResearchers();
                break;
        }
    }
}
