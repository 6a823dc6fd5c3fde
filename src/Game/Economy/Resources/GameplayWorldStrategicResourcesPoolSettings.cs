namespace Game.Economy.Resources;

/// <summary>How much of each resource a whole world has.</summary>
public sealed class GameplayWorldStrategicResourcesPoolSettings
{
    public List<GameplayWorldStrategicResourcePoolSettings> Settings { get; set; } = [];

    public float GetTotalPoolValue() => Settings.Sum(resource => resource.Value);
}
