using Game.World.Records;

namespace Game.Economy.Resources;

/// <summary>How many units of a resource.</summary>
public sealed class ResourceKeyCountPair : ISavedRecord<ResourceKeyCountPair>
{
    public string ResourceKey { get; set; } = "";
    public int ResourceCount { get; set; }

    public ResourceKeyCountPair Copy() => (ResourceKeyCountPair)MemberwiseClone();
}

/// <summary>A resource and how much of it a country starts with.</summary>
public sealed class GameStrategicResourcePressetData
{
    public string Key { get; set; } = "";
    public int Count { get; set; }
}
