using Foundation.Values;
using Game.Economy.Upgrades;
using Game.World.Effects;

namespace Game.Economy.Productions;

/// <summary>One of the industries that turn a country's resources into money.</summary>
public interface IProductionBuildingInfo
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

    IReadOnlyList<UpgradeData> GetAllUpgrades();

    UpgradeData? GetUpgrade(string upgradeKey);
}
