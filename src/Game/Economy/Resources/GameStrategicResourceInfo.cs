using Foundation.Values;
using Newtonsoft.Json;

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

/// <inheritdoc cref="IGameStrategicResourceInfo"/>
public sealed class GameStrategicResourceInfo : IGameStrategicResourceInfo
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public float Price { get; set; }
    public ResourceRarity Rarity { get; set; }

    /// <summary>How many units a player can store without bonuses.</summary>
    public int StorageCapacity { get; set; }

    public float ProductionCooldown { get; set; } = 10;

    [JsonIgnore]
    public Picture? Icon { get; set; }

    public string Descriptions { get; set; } = "";
}

/// <summary>How rare a strategic resource is.</summary>
public enum ResourceRarity
{
    None = 0,
    Common = 1,
    Rare = 2,
    Epic = 3,
}
