using Game.Configuration;
using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.Economy.Resources;
using Newtonsoft.Json;

namespace Game.Military.Nuclear;

/// <summary>The price and force of a nuclear strike.</summary>
public sealed class NuclearSettingsData : IRemoteConfigsData
{
    public int Version { get; set; } = 1;
    public float NuclearPower { get; set; } = 15000;
    public float CooldownSeconds { get; set; }
    public float NuclearMoneyCost { get; set; } = 100000;

    public List<ResourceKeyCountPair> ResourcesPrice { get; set; } = [new() { ResourceKey = ResourceKeys.AICore, ResourceCount = 10 }];

    [JsonIgnore]
    public bool IsValidate =>
        NuclearPower > 0 && NuclearMoneyCost > 0 && CooldownSeconds >= 0 && ResourcesPrice.TrueForAll(price => price.ResourceCount >= 0);
}

/// <summary>The settings of the nuclear strike.</summary>
public interface INuclearDataManager : IRemoteDataManager
{
    float GetPrice();

    IReadOnlyList<ResourceKeyCountPair> GetRequiredResources();

    float GetNuclearPower();

    int GetCooldownSeconds();
}

/// <inheritdoc cref="INuclearDataManager"/>
public sealed class NuclearDataManager : BaseRemoteDataManager<NuclearSettingsData>, INuclearDataManager
{
    public override string GetSaveFileName() => "NuclearSettings.json";

    public float GetPrice() => CurrentSettingsData.NuclearMoneyCost;

    public IReadOnlyList<ResourceKeyCountPair> GetRequiredResources() => CurrentSettingsData.ResourcesPrice;

    public float GetNuclearPower() => CurrentSettingsData.NuclearPower;

    public int GetCooldownSeconds() => (int)CurrentSettingsData.CooldownSeconds;

    public override void CheckAndUpdatedSettingsData() { }

    protected override NuclearSettingsData GenerateDefaultSettings() => new();
}

/// <summary>Checks the nuclear strike.</summary>
public sealed class NuclearCheck : ContentCheck
{
    /// <summary>Seconds. The countdown shows no hours.</summary>
    private const float LongestCooldown = 3600;

    protected override string FileName => "JSON/NuclearSettings.json";

    protected override void Check()
    {
        var data = Content.Read<NuclearSettingsData>(FileName);
        Require(
            data.CooldownSeconds is > 0 and < LongestCooldown,
            nameof(data.CooldownSeconds),
            "has to be less than an hour, and more than nothing");
        foreach (var price in data.ResourcesPrice)
            RequireResource(nameof(data.ResourcesPrice), price.ResourceKey);
    }
}
