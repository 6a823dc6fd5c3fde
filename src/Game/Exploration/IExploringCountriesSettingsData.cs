using Foundation.Values;
using Game.Economy.Upgrades;

namespace Game.Exploration;

/// <summary>The settings of exploration.</summary>
public interface IExploringCountriesSettingsData
{
    /// <summary>Seconds for each unit of the map.</summary>
    float ExploringDurationPerOneDistance { get; }

    /// <summary>Money for each unit of the map.</summary>
    float ExploringRewardPerOneDistance { get; }

    float ExploringMinimumDuration { get; }

    /// <summary>A level's value is the number of researchers.</summary>
    UpgradeData CountResearchersUpgrade { get; }

    UpgradeData SpeedExploringUpgrade { get; }

    IReadOnlyList<UpgradeData> GetAllUpgrades();

    UpgradeData? GetUpgrade(string upgradeKey);

    /// <summary>How much of a resource an exploration brings: from X up to the one before Y.</summary>
    Vector2IntSimplified GetResourcesRewardRange();
}
