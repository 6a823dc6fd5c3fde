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
