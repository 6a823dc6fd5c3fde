using Game.Configuration;
using Newtonsoft.Json;

namespace Game.World.Buildings;

/// <summary>How far industries may be raised, country by country.</summary>
public sealed class UpgradeBuildingsLimitData : IRemoteConfigsData
{
    public int Version { get; set; }
    public int DefaultUpgradeLimit { get; set; }
    public List<CountryBuildingsUpgradeLimitData> BuildingsLimitDatas { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate => DefaultUpgradeLimit > 0 && BuildingsLimitDatas is { Count: > 0 };
}
