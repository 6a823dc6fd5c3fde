using Game.Configuration;
using Game.Economy.Upgrades;
using Newtonsoft.Json;

namespace Game.Economy.Trading;

public sealed class TradingsSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public TradingMissionSettingsData? MissionSettings { get; set; }
    public List<TradingMissionGeneratingSettingsData> GeneratingSettings { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate =>
        MissionSettings?.GetAllUpgrades().All(upgrade => upgrade.HasSoundPrices()) == true && GeneratingSettings is { Count: > 0 };
}

/// <summary>What all trading missions have in common.</summary>
public interface ITradingMissionSettingsData : IUpgradedInfo
{
    float TotalTimeDurationMission { get; }

    /// <summary>Seconds until new missions are on offer.</summary>
    float MissionsRefreshInterval { get; }

    float BaseMoneyReward { get; }

    /// <summary>A level's value is the number of fleets.</summary>
    UpgradeData CountShipsUpgrade { get; }

    /// <summary>A level's value is money on top of every reward.</summary>
    UpgradeData ShipsCapacityUpgrade { get; }
}

/// <inheritdoc cref="ITradingMissionSettingsData"/>
public sealed class TradingMissionSettingsData : ITradingMissionSettingsData
{
    public float TotalTimeDurationMission { get; set; }
    public float MissionsRefreshInterval { get; set; }
    public float BaseMoneyReward { get; set; }
    public UpgradeData CountShipsUpgrade { get; set; } = new();
    public UpgradeData ShipsCapacityUpgrade { get; set; } = new();

    public IReadOnlyList<UpgradeData> GetAllUpgrades() => [CountShipsUpgrade, ShipsCapacityUpgrade];
}

/// <summary>How missions are generated at one difficulty. Percentages are shares: 1 is everything.</summary>
public sealed class TradingMissionGeneratingSettingsData
{
    public string DifficultyKey { get; set; } = "";

    /// <summary>By how much the resources asked for are worth more than those given.</summary>
    public int RequiredAndRewardResourcesDifferencePrice { get; set; }

    public int RewardMaxDifferentResourcesTypes { get; set; }
    public int RequiredMaxDifferentResourcesTypes { get; set; }

    /// <summary>How often a mission asks only for what the player has.</summary>
    public float PerfectMissionChance { get; set; }

    public float MinRequiredResourceAmountInPercent { get; set; }
    public float MaxRequiredResourceAmountInPercent { get; set; }
    public float ResourcePriceToMoneyMultiplier { get; set; }
    public float DifficultyModifier { get; set; }
}

public interface ITradingsDataManager : IRemoteDataManager
{
    ITradingMissionSettingsData GetCurrentTradingMissionSettingsData();

    float GetRefreshMissionsInterval();

    float GetPerfectMissionChance(string difficultyKey);

    float GetDifficultyMultiplier(string difficultyKey);

    int GetRequiredAndRewardResourcesDifferencePrice(string difficultyKey);

    int GetRequiredMaxDifferentResourcesTypes(string difficultyKey);

    float GetMinRequiredResourceAmountInPercent(string difficultyKey);

    float GetMaxRequiredResourceAmountInPercent(string difficultyKey);

    float GetResourcePriceToMoneyMultiplier(string difficultyKey);
}

/// <inheritdoc cref="ITradingsDataManager"/>
public sealed class TradingsDataManager : BaseRemoteDataManager<TradingsSettingsData>, ITradingsDataManager
{
    public override string GetSaveFileName() => "TradingSettings.json";

    public ITradingMissionSettingsData GetCurrentTradingMissionSettingsData() => CurrentSettingsData.MissionSettings!;

    public float GetRefreshMissionsInterval() => CurrentSettingsData.MissionSettings!.MissionsRefreshInterval;

    public float GetPerfectMissionChance(string difficultyKey) => For(difficultyKey).PerfectMissionChance;

    public float GetDifficultyMultiplier(string difficultyKey) => For(difficultyKey).DifficultyModifier;

    public int GetRequiredAndRewardResourcesDifferencePrice(string difficultyKey) =>
        For(difficultyKey).RequiredAndRewardResourcesDifferencePrice;

    public int GetRequiredMaxDifferentResourcesTypes(string difficultyKey) => For(difficultyKey).RequiredMaxDifferentResourcesTypes;

    public float GetMinRequiredResourceAmountInPercent(string difficultyKey) => For(difficultyKey).MinRequiredResourceAmountInPercent;

    public float GetMaxRequiredResourceAmountInPercent(string difficultyKey) => For(difficultyKey).MaxRequiredResourceAmountInPercent;

    public float GetResourcePriceToMoneyMultiplier(string difficultyKey) => For(difficultyKey).ResourcePriceToMoneyMultiplier;

    public override void CheckAndUpdatedSettingsData() => Pictures.SetIcons(CurrentSettingsData.MissionSettings!.GetAllUpgrades());

    // A save may know a difficulty that the game has lost.
    private TradingMissionGeneratingSettingsData For(string difficultyKey) =>
        CurrentSettingsData.GeneratingSettings.Find(settings => settings.DifficultyKey == difficultyKey)
            ?? CurrentSettingsData.GeneratingSettings[0];
}
