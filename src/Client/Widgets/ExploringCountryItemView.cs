using Client.Views;
using Game.Exploration;

namespace Client.Widgets;

/// <summary>Researchers on their way.</summary>
public sealed class ExploringCountryItemView() : MissionItemView<TimedMission>("exploration_skip_ads")
{
    private ITimedMissionService _missions = null!;

    public void Construct(ITimedMissionService missions) => _missions = missions;

    protected override MissionProgress ProgressOf(TimedMission mission) => new(mission);

    protected override void Finish(TimedMission mission) => _missions.SkipMission(mission);
}
