using Foundation.Values;
using Game.Rewards.Managers;

namespace Game.Economy.Resources;

/// <summary>A strategic resource of the catalogue.</summary>
public interface IGameStrategicResourceInfo
{
    string Key { get; }
    string Name { get; }
    float Price { get; }

    /// <summary>Seconds from one unit to the next.</summary>
    float ProductionCooldown { get; }

    ResourceRarity Rarity { get; }
    Picture? Icon { get; }
    string Descriptions { get; }
}
