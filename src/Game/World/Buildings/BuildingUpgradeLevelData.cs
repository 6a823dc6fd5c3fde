/*
 * Holds one level of a building as plain settable data, while code that goes through the interface
 * gets the same effects list typed as read-only.
 */
using Game.World.Effects;

namespace Game.World.Buildings;

/// <inheritdoc cref="IBuildingUpgradeLevelData"/>
public sealed class BuildingUpgradeLevelData : IBuildingUpgradeLevelData
{
    public int Level { get; set; }
    public float UpgradePrice { get; set; }
    public float MoneyIncome { get; set; }
    public float InfluencePower { get; set; }
    public List<IEffectData> Effects { get; set; } = [];
    public string Description { get; set; } = "";

    IReadOnlyList<IEffectData> IBuildingUpgradeLevelData.Effects => Effects;
}
