/*
 * Carries the catalogue of buildings as read from JSON, with a computed check that it is not empty
 * and has no negative price.
 */
using Game.Configuration;
using Newtonsoft.Json;

namespace Game.World.Buildings;

/// <summary>The catalogue of buildings.</summary>
public sealed class BuildingsSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<BuildingInfo> Buildings { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate =>
        Buildings is { Count: > 0 } && Buildings.TrueForAll(building => building.UpgradeLevels.TrueForAll(level => level.UpgradePrice >= 0));
}
