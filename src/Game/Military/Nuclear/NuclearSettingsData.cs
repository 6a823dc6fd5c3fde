using Game.Configuration;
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
    public bool IsValidate => NuclearPower > 0 && NuclearMoneyCost > 0 && ResourcesPrice.TrueForAll(price => price.ResourceCount >= 0);
}
