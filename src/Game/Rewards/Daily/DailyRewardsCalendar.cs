using Foundation.Logging;
using Game.Configuration;
using Game.Configuration.Keys;
using Game.Rewards.Managers;

namespace Game.Rewards.Daily;

/// <summary>What one day of the calendar brings.</summary>
public sealed record DailyRewardConfig
{
    public required int DayNumber { get; init; }

    /// <summary>Money, once.</summary>
    public required int IncomeReward { get; init; }

    public required int BooksReward { get; init; }
    public required int TicketsReward { get; init; }
    public IReadOnlyList<ResourceReward> ResourceRewards { get; init; } = [];
    public IncomeBoostVariant? IncomeBoost { get; init; }
    public bool IsBonusDay { get; init; }
    public BonusRewardData? BonusReward { get; init; }
}

/// <summary>Resources that a day brings.</summary>
public sealed class ResourceReward
{
    public string ResourceKey { get; set; } = "";
    public int Amount { get; set; }

    /// <summary>Older calendars may use the old name of a resource.</summary>
    public void NormalizeResourceKey() => ResourceKey = ResourceKey switch
    {
        "rubber" => ResourceKeys.Plastic,
        "metal" => ResourceKeys.Steel,
        "coal" => ResourceKeys.Aluminum,
        "meat" => ResourceKeys.Lithium,
        "wood" => ResourceKeys.AICore,
        "grain" => ResourceKeys.Food,
        "cooper" => ResourceKeys.Copper,
        var key => key,
    };
}

/// <summary>A higher income for a while: 2 brings twice the money.</summary>
public sealed class IncomeBoostVariant
{
    public float BoostPercentage { get; set; }
    public int DurationSeconds { get; set; }
}

/// <summary>The country manager that a bonus day brings, by rarity.</summary>
public sealed record BonusRewardData(Rarity ManagerRarity);

/// <summary>What each day of the reward calendar brings.</summary>
public sealed class DailyRewardsCalendar : BaseShippedAssets<DailyRewardsJsonData>
{
    private DailyRewardConfig[]? _days;

    public IReadOnlyList<DailyRewardConfig> Days => _days ??= [.. Data.DailyRewards.Select(day => day.ToConfig())];

    protected override string Folder => "JSON";
    protected override string FileName => "DailyRewards.json";

    /// <summary>Without a calendar there are no presents. Everything else can be played.</summary>
    public override async Task LoadAsync()
    {
        try
        {
            await base.LoadAsync();
            if (Data.DailyRewards.Count == 0)
                LoggingSystem.LogError("[DailyRewardsJsonParser] Invalid JSON data", LogChannel.Data);
        }
        catch (Exception failure) when (failure is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            LoggingSystem.LogError($"[DailyRewardsJsonParser] Failed to parse JSON: {failure.Message}", LogChannel.Data);
            Data = new DailyRewardsJsonData();
        }
    }
}
