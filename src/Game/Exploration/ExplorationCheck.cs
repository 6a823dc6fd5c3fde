using Game.Configuration.Checks;
using Game.Configuration.Keys;

namespace Game.Exploration;

/// <summary>Checks the settings of exploration.</summary>
public sealed class ExplorationCheck : ContentCheck
{
    protected override string FileName => "JSON/ExploringCountriesSettings.json";

    protected override void Check()
    {
        var data = Content.Read<ExploringCountriesSettingsData>(FileName);
        Require(data is { ExploringDurationPerOneDistance: > 0, ExploringMinimumDuration: > 0, ExploringRewardPerOneDistance: > 0 }, FileName, "needs durations and a reward above 0");
        Require(data.ResourcesRewardRange.X < data.ResourcesRewardRange.Y, nameof(data.ResourcesRewardRange), "has to rise");
        RequireTrack(data.CountResearchersUpgrade, UpgradeKeys.CountResearchers, firstLevel: 0);
        RequireTrack(data.SpeedExploringUpgrade, UpgradeKeys.SpeedExploring, firstLevel: 0);
        foreach (var level in data.GetAllUpgrades().SelectMany(track => track.UpgradesLevels))
            Require(level.Value > 0, level.Key, "needs a value above 0");
    }
}
