using Foundation.Values;
using Game.Economy.Upgrades;

namespace Game.Influence;

/// <summary>The settings of one kind of influence.</summary>
public interface ISphereOfInfluenceSettingsData
{
    string Key { get; }
    string Name { get; }
    IReadOnlyList<IBenefitSphereOfInfluenceData> Benefits { get; }
    string Description { get; }

    /// <summary>Seconds of play until influence spreads again.</summary>
    float TargetTickTimeToUpdate { get; }

    IReadOnlyList<string> SphereOfInfluencePowerTags { get; }

    /// <summary>The highest level's value is the most temples a player can have.</summary>
    UpgradeData CountSphereOfInfluenceBuildingsUpgrade { get; }

    UpgradeData SpreadingSpeedSphereOfInfluenceUpgrade { get; }
    Picture? Icon { get; }

    IReadOnlyList<UpgradeData> GetAllUpgrades();

    UpgradeData? GetUpgrade(string upgradeKey);
}
