using Game.Economy.Upgrades;
using Game.World.Effects;

namespace Game.Military.Armies;

/// <summary>A kind of unit of the catalogue.</summary>
public interface IArmyUnitInfo : IBaseArmyUnitData
{
    IReadOnlyList<IArmyUnitUpgradeLevelData> UpgradeLevels { get; }
    ConditionsContainerInfo? ConditionsForUnlocking { get; }

    /// <returns>None when the unit has no such level.</returns>
    IArmyUnitUpgradeLevelData? GetUpgradeLevel(int level);

    /// <summary>All levels reached at this one. The same list answers every time.</summary>
    IReadOnlyList<IArmyUnitUpgradeLevelData> GetUpgradeLevelsUpTo(int targetLevel);
}
