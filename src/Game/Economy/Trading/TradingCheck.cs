using Game.Configuration.Checks;
using Game.Configuration.Keys;

namespace Game.Economy.Trading;

public sealed class TradingCheck : ContentCheck
{
    protected override string FileName => "JSON/TradingSettings.json";

    protected override void Check()
    {
        var data = Content.Read<TradingsSettingsData>(FileName);
        var missions = data.MissionSettings;
        Require(
            missions is { TotalTimeDurationMission: > 0, MissionsRefreshInterval: > 0, BaseMoneyReward: > 0 },
            nameof(data.MissionSettings),
            "needs duration, refresh interval and reward above 0");
        RequireTrack(missions?.CountShipsUpgrade, UpgradeKeys.CountShips, firstLevel: 0);
        RequireTrack(missions?.ShipsCapacityUpgrade, UpgradeKeys.ShipsCapacity, firstLevel: 0);

        foreach (var key in Content.DifficultyKeys)
            Require(
                data.GeneratingSettings.Count(settings => settings.DifficultyKey == key) == 1,
                key,
                "needs one entry in \"GeneratingSettings\"");
        foreach (var settings in data.GeneratingSettings)
        {
            RequireKnown(settings.DifficultyKey, settings.DifficultyKey, Content.DifficultyKeys, "GameplaySettings.json");
            Require(
                settings.RequiredMaxDifferentResourcesTypes >= 1, settings.DifficultyKey, "has to ask for one kind of resource at least");
            Require(settings.PerfectMissionChance is >= 0 and <= 1, settings.DifficultyKey, "needs a chance from 0 to 1");
            Require(
                settings.MinRequiredResourceAmountInPercent > 0
                    && settings.MinRequiredResourceAmountInPercent <= settings.MaxRequiredResourceAmountInPercent,
                settings.DifficultyKey,
                "needs shares of the stock that rise from the least to the most");
        }
    }
}
