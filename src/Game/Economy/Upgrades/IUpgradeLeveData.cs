using Game.World.Effects;

namespace Game.Economy.Upgrades;

/// <summary>One level of something that is raised step by step.</summary>
public interface IUpgradeLeveData
{
    string Key { get; }
    string Name { get; }
    int Level { get; }

    /// <summary>What it costs to reach the level.</summary>
    float Price { get; set; }

    /// <summary>What the level gives; the track says what it means.</summary>
    float Value { get; }

    IReadOnlyList<IEffectData> Effects { get; }
    string Description { get; }
}
