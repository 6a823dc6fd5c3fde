using Game.Economy.Upgrades;

namespace Game.World.Records;

/// <summary>The strategic resources of a country: what it has, and what it started with.</summary>
public sealed class PlayerGameStrategicResourcesData : ISavedRecord<PlayerGameStrategicResourcesData>
{
    /// <summary>One entry for each resource.</summary>
    public List<PlayerGameStrategicResourceData> StrategicResources { get; set; } = [];

    /// <summary>
    /// What the country's own industries made when the game began. Its production buildings take their resources from here.
    /// </summary>
    public List<PlayerGameStrategicResourceData> StartStrategicResources { get; set; } = [];

    public GameUpgradeData? BoostProductionUpgradeData { get; set; }

    public PlayerGameStrategicResourceData? GetStrategicResource(string key) => Find(StrategicResources, key);

    public PlayerGameStrategicResourceData? GetStartStrategicResource(string key) => Find(StartStrategicResources, key);

    public List<PlayerGameStrategicResourceData> GetStartStrategicResources() => StartStrategicResources;

    public void AddStrategicResource(PlayerGameStrategicResourceData resource) => StrategicResources.Add(resource);

    /// <summary>Keeps a copy: the stock changes, the start doesn't.</summary>
    public void AddStartStrategicResource(PlayerGameStrategicResourceData resource) => StartStrategicResources.Add(resource.Copy());

    /// <summary>How many kinds of resources the country has.</summary>
    public int GetResourceCount() => StrategicResources.Count;

    public bool HasResource(string key) => GetStrategicResource(key) != null;

    public List<PlayerGameStrategicResourceData>.Enumerator GetEnumerator() => StrategicResources.GetEnumerator();

    public PlayerGameStrategicResourcesData Copy() => new()
    {
        StrategicResources = StrategicResources.CopyAll(),
        StartStrategicResources = StartStrategicResources.CopyAll(),
        BoostProductionUpgradeData = BoostProductionUpgradeData == null ? null : new GameUpgradeData(BoostProductionUpgradeData),
    };

    // A dozen entries are found faster by a search than through an index, which could also be out of date.
    private static PlayerGameStrategicResourceData? Find(List<PlayerGameStrategicResourceData> resources, string key)
    {
        foreach (var resource in resources)
            if (resource.Key == key)
                return resource;

        return null;
    }
}

/// <summary>A country's stock of one strategic resource.</summary>
public sealed class PlayerGameStrategicResourceData : ISavedRecord<PlayerGameStrategicResourceData>
{
    public PlayerGameStrategicResourceData() { }

    public PlayerGameStrategicResourceData(PlayerGameStrategicResourceData source)
    {
        Key = source.Key;
        ProductionSpeedPerTick = source.ProductionSpeedPerTick;
        Count = source.Count;
        ProductionCooldown = source.ProductionCooldown;
        OriginCountryKey = source.OriginCountryKey;
        CurrentProductionCooldown = source.CurrentProductionCooldown;
    }

    public string Key { get; set; } = "";
    public int ProductionSpeedPerTick { get; set; } = 1;
    public int Count { get; set; }

    /// <summary>Seconds from one unit to the next.</summary>
    public float ProductionCooldown { get; set; } = 10;

    /// <summary>The country whose industry makes it.</summary>
    public string OriginCountryKey { get; set; } = "";

    public float CurrentProductionCooldown { get; set; }

    public PlayerGameStrategicResourceData Copy() => new(this);
}
