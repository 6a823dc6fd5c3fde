namespace Game.World.Records;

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
