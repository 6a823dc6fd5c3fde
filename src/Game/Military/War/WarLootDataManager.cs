using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Military.War;

/// <summary>How many resources a battle brings.</summary>
public sealed class WarLootData : IRemoteConfigsData
{
    public int Version { get; set; } = 1;

    /// <summary>Below it a battle brings next to nothing.</summary>
    public int MinLosses { get; set; } = 1000;

    public int LossStep { get; set; } = 500;
    public float CommonMultiplier { get; set; } = 2;
    public float RareMultiplier { get; set; } = 1;
    public float EpicMultiplier { get; set; } = 0.5f;
    public float AdditionalLossStepMultiplier { get; set; } = 0.1f;
    public int MaxResourceLoot { get; set; } = 50;

    /// <summary>Divides the loot of a lost battle.</summary>
    public int LoseDivider { get; set; } = 2;

    [JsonIgnore]
    public bool IsValidate => MinLosses >= 1 && LossStep >= 1 && MaxResourceLoot >= 1 && LoseDivider > 0;
}

/// <summary>The settings of war loot.</summary>
public interface IWarLootDataService : IRemoteDataManager
{
    WarLootData GetWarLootData();
}

/// <inheritdoc cref="IWarLootDataService"/>
public sealed class WarLootDataManager : BaseRemoteDataManager<WarLootData>, IWarLootDataService
{
    public override string GetSaveFileName() => "WarLootSettings.json";

    public WarLootData GetWarLootData() => CurrentSettingsData;

    public override void CheckAndUpdatedSettingsData() { }

    protected override WarLootData GenerateDefaultSettings() => new();
}
