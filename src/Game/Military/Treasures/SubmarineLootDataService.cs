using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Military.Treasures;

/// <summary>How many treasures lie in the sea, and what they hold.</summary>
public sealed class SubmarineLootData : IRemoteConfigsData
{
    public int Version { get; set; }
    public int MaxLootObjectsCount { get; set; } = 3;
    public float LootObjectsSpawnIntervalSeconds { get; set; } = 60;
    public int MaxResourcesAmount { get; set; } = 9;
    public int MinResourcesAmount { get; set; } = 1;
    public int MaxMoneyAmount { get; set; } = 250;
    public int MinMoneyAmount { get; set; } = 25;
    public int MinMoneyModifier { get; set; } = 1;
    public int MaxMoneyModifier { get; set; } = 3;

    /// <summary>The largest reward that a data set may name.</summary>
    private const int Most = 1_000_000;

    [JsonIgnore]
    public bool IsValidate =>
        LootObjectsSpawnIntervalSeconds > 0
        && IsRange(MinResourcesAmount, MaxResourcesAmount)
        && IsRange(MinMoneyAmount, MaxMoneyAmount)
        && IsRange(MinMoneyModifier, MaxMoneyModifier);

    private static bool IsRange(int min, int max) => min >= 0 && min <= max && max <= Most;
}

/// <summary>The settings of the treasures. Both ends of a range can be drawn.</summary>
public interface ISubmarineLootDataService : IRemoteDataManager
{
    int GetMaxLootObjectsCount();

    float GetSpawnIntervalSeconds();

    (int Min, int Max) GetResourcesAmountRange();

    (int Min, int Max) GetMoneyAmountRange();

    (int Min, int Max) GetMoneyModifierRange();
}

/// <inheritdoc cref="ISubmarineLootDataService"/>
public sealed class SubmarineLootDataService : BaseRemoteDataManager<SubmarineLootData>, ISubmarineLootDataService
{
    public override string GetSaveFileName() => "SubmarineLoot.json";

    public int GetMaxLootObjectsCount() => CurrentSettingsData.MaxLootObjectsCount;

    public float GetSpawnIntervalSeconds() => CurrentSettingsData.LootObjectsSpawnIntervalSeconds;

    public (int Min, int Max) GetResourcesAmountRange() => (CurrentSettingsData.MinResourcesAmount, CurrentSettingsData.MaxResourcesAmount);

    public (int Min, int Max) GetMoneyAmountRange() => (CurrentSettingsData.MinMoneyAmount, CurrentSettingsData.MaxMoneyAmount);

    public (int Min, int Max) GetMoneyModifierRange() => (CurrentSettingsData.MinMoneyModifier, CurrentSettingsData.MaxMoneyModifier);

    public override void CheckAndUpdatedSettingsData() { }

    protected override SubmarineLootData GenerateDefaultSettings() => new();
}
