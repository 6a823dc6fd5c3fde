using Game.Economy.Upgrades;
using Newtonsoft.Json;

namespace Game.Rewards.Managers;

/// <summary>A person who helps the countries he is sent to.</summary>
public sealed class CountryManagerConfig
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public Rarity Rarity { get; set; }

    /// <summary>The first level is 1; levels are paid in books.</summary>
    public UpgradeData UpgradeData { get; set; } = new();

    public float PurchasePrice { get; set; }

    [JsonIgnore]
    public int MaxUpgradeLevel => UpgradeData.UpgradesLevels.Count;

    /// <summary>What the next level costs, or -1 when there is none.</summary>
    public float GetCurrentLevelPrice(int currentLevel) => UpgradeData.UpgradesLevels.ElementAtOrDefault(currentLevel)?.Price ?? -1;
}
