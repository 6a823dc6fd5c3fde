namespace Toolbox.Data;

/// <summary>How much of each resource a whole world has.</summary>
public sealed class GameplayWorldStrategicResourcesPoolSettings
{
    public List<GameplayWorldStrategicResourcePoolSettings> Settings { get; set; } = [];

    public float GetTotalPoolValue() => Settings.Sum(resource => resource.Value);
}

/// <summary>How much of a resource a whole world has.</summary>
public sealed record GameplayWorldStrategicResourcePoolSettings(string ResourceKey, float Value);
