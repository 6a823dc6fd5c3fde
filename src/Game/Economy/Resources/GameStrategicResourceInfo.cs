using Foundation.Values;
using Game.Rewards.Managers;
using Newtonsoft.Json;

namespace Game.Economy.Resources;

/// <inheritdoc cref="IGameStrategicResourceInfo"/>
public sealed class GameStrategicResourceInfo : IGameStrategicResourceInfo
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public float Price { get; set; }
    public ResourceRarity Rarity { get; set; }

    /// <summary>How many units a player can store before anything raises it.</summary>
    public int StorageCapacity { get; set; }

    public float ProductionCooldown { get; set; } = 10;

    [JsonIgnore]
    public Picture? Icon { get; set; }

    public string Descriptions { get; set; } = "";
}
