using Foundation.Values;
using Game.Economy.Upgrades;
using Game.World.Effects;
using Newtonsoft.Json;

namespace Game.Economy.Productions;

/// <summary>One of the industries that turn a country's resources into money.</summary>
public interface IProductionBuildingInfo : IUpgradedInfo
{
    string Key { get; }
    string Name { get; }
    float BuildPrice { get; }
    Picture? Icon { get; }
    Picture? FullImage { get; }
    string Description { get; }
    int Tir { get; }
    UpgradeData IncomePerSecondUpgrade { get; }
    UpgradeData CapacityIncomeUpgrade { get; }
    UpgradeData SpeedIncomeUpgrade { get; }
    ConditionsContainerInfo ConditionsForUnlocking { get; }

    /// <summary>Money for each cycle; 0 when there is no such level.</summary>
    float GetCapacityIncomeValue(int level);

    /// <summary>How much faster the cycle runs; 0 when there is no such level.</summary>
    float GetSpeedIncomeValue(int level);

    float GetIncomePerSecondValue(int level);
}

/// <inheritdoc cref="IProductionBuildingInfo"/>
public sealed class ProductionBuildingInfo : IProductionBuildingInfo
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public float BuildPrice { get; set; }

    [JsonIgnore]
    public Picture? Icon { get; set; }

    [JsonIgnore]
    public Picture? FullImage { get; set; }

    public string Description { get; set; } = "";
    public UpgradeData IncomePerSecondUpgrade { get; set; } = new();
    public UpgradeData CapacityIncomeUpgrade { get; set; } = new();
    public UpgradeData SpeedIncomeUpgrade { get; set; } = new();
    public int Tir { get; set; }
    public ConditionsContainerInfo ConditionsForUnlocking { get; set; } = new();

    public float GetCapacityIncomeValue(int level) => CapacityIncomeUpgrade.GetUpgradeLevel(level)?.Value ?? 0;

    public float GetSpeedIncomeValue(int level) => SpeedIncomeUpgrade.GetUpgradeLevel(level)?.Value ?? 0;

    public float GetIncomePerSecondValue(int level)
    {
        var seconds = MathF.Round((IncomePerSecondUpgrade.GetUpgradeLevel(level)?.Value ?? 0) / GetSpeedIncomeValue(level), 1);
        return seconds > 0 ? MathF.Round(GetCapacityIncomeValue(level) / seconds, 1) : 0;
    }

    public IReadOnlyList<UpgradeData> GetAllUpgrades() => [IncomePerSecondUpgrade, CapacityIncomeUpgrade, SpeedIncomeUpgrade];
}
