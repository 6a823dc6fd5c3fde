using Game.Configuration.Keys;
using Game.Economy.Upgrades;

namespace Game.World.Buildings;

/// <summary>A kind of building and all its levels.</summary>
public interface IBuildingInfo : IBaseBuildingData
{
    IReadOnlyList<IBuildingUpgradeLevelData> UpgradeLevels { get; }
    IReadOnlyList<string> Tags { get; }

    /// <returns>None when the building has no such level.</returns>
    IBuildingUpgradeLevelData? GetUpgradeLevelInfo(int level);

    int GetMaxLevelsCount();
}
