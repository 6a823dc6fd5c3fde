using Game.Configuration;

namespace Game.Rewards.Daily;

/// <inheritdoc cref="IDailyRewardsCalendar"/>
public sealed class DailyRewardsCalendar : BaseShippedAssets<DailyRewardsJsonData>, IDailyRewardsCalendar
{
    private DailyRewardConfig[]? _days;

    public IReadOnlyList<DailyRewardConfig> Days => _days ??= [.. Data.DailyRewards.Select(day => day.ToConfig())];

    protected override string Folder => "JSON";
    protected override string FileName => "DailyRewards.json";
}
