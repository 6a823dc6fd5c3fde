using Foundation.Services;

namespace Game.Economy.Resources;

/// <summary>A resource and how much of it somebody has.</summary>
public interface IGameStrategicResourceData
{
    /// <summary>Also when the new count is the old one.</summary>
    event Action<int>? OnAmountChanged;

    string Key { get; }
    IGameStrategicResourceInfo Info { get; }
    int Count { get; }
    float CurrentProductionCooldown { get; set; }

    void AddResource(int amount);

    void RemoveResource(int amount);

    void ChangeResourceCount(int amount);

    void SetInfo(IGameStrategicResourceInfo info);
}

/// <inheritdoc cref="IGameStrategicResourceData"/>
public sealed class GameStrategicResourceData(IGameStrategicResourceInfo info, int count) : IGameStrategicResourceData
{
    public GameStrategicResourceData(IGameStrategicResourceData source) : this(source.Info, source.Count) { }

    public event Action<int>? OnAmountChanged;

    public string Key => Info.Key;
    public IGameStrategicResourceInfo Info { get; private set; } = info;
    public int Count { get; private set; } = count;
    public float CurrentProductionCooldown { get; set; }

    public void AddResource(int amount) => ChangeResourceCount(Count + amount);

    public void RemoveResource(int amount) => ChangeResourceCount(Count - amount);

    public void ChangeResourceCount(int amount)
    {
        Count = amount;
        OnAmountChanged.Tell(amount);
    }

    public void SetInfo(IGameStrategicResourceInfo info) => Info = info;
}
