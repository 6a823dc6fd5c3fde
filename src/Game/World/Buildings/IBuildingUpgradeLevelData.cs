using Game.World.Effects;

namespace Game.World.Buildings;

/// <summary>A level of a building: its price and what it brings.</summary>
public interface IBuildingUpgradeLevelData
{
    int Level { get; }
    float UpgradePrice { get; }

    /// <summary>Money per second.</summary>
    float MoneyIncome { get; }

    /// <summary>One is shown as a hundred thousand people reached.</summary>
    float InfluencePower { get; }

    IReadOnlyList<IEffectData> Effects { get; }
    string Description { get; }
}
