using Game.World.Records;

namespace Game.Economy.Resources;

/// <summary>A resource and an amount of it.</summary>
public interface IGameStrategicResourceData
{
    string Key { get; }
    IGameStrategicResourceInfo Info { get; }
    int Count { get; }
    float CurrentProductionCooldown { get; set; }

    void ChangeResourceCount(int amount);
}

/// <summary>A resource for reading. In a country it shows the saved stock, so it is always current.</summary>
public sealed class GameStrategicResourceData(
    IGameStrategicResourceInfo info, PlayerGameStrategicResourceData stock) : IGameStrategicResourceData
{
    /// <summary>An amount outside of any country, such as a price or a reward.</summary>
    public GameStrategicResourceData(IGameStrategicResourceInfo info, int count)
        : this(info, new PlayerGameStrategicResourceData { Key = info.Key, Count = count }) { }

    /// <summary>A copy with the present amount.</summary>
    public GameStrategicResourceData(IGameStrategicResourceData source) : this(source.Info, source.Count) { }

    public string Key => Info.Key;
    public IGameStrategicResourceInfo Info { get; } = info;
    public int Count => stock.Count;

    public float CurrentProductionCooldown
    {
        get => stock.CurrentProductionCooldown;
        set => stock.CurrentProductionCooldown = value;
    }

    public void ChangeResourceCount(int amount) => stock.Count = amount;
}
