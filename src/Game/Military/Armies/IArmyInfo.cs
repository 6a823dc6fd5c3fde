using Game.Economy.Upgrades;

namespace Game.Military.Armies;

/// <summary>An army of the catalogue.</summary>
public interface IArmyInfo : IBaseArmyData
{
    /// <summary>How many units fit into it before anything raises it.</summary>
    int MaxUnitsCount { get; }

    IReadOnlyList<IArmyUnitInfo> Units { get; }
    IReadOnlyList<IUpgradeData> Upgrades { get; }

    IUpgradeData? GetCountryArmyUpgrade(string upgradeKey);
}
