using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Economy.Productions;

/// <summary>The industries of the game, in the order in which every country has them.</summary>
public sealed class ProductionsSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }

    /// <summary>How many seconds an industry works for its income.</summary>
    public float DefaultDurationToGetIncomeCapacity { get; set; } = 10;

    public List<ProductionBuildingInfo> Buildings { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate => Buildings is { Count: > 0 } && Buildings.TrueForAll(building =>
        building.BuildPrice >= 0 && building.GetAllUpgrades().All(upgrade => upgrade.HasSoundPrices()));
}
