using Client.Views;
using Foundation.Services;
using Game.Exploration;

namespace Client.Widgets;

/// <summary>Researchers on their way.</summary>
public sealed partial class ExploringCountryItemView() : MissionItemView<TimedMission>("exploration_skip_ads")
{
    [Service] private ITimedMissionService _missions;

    protected override MissionProgress ProgressOf(TimedMission mission) => new(mission);

    protected override void Finish(TimedMission mission) => _missions.SkipMission(mission);
}
