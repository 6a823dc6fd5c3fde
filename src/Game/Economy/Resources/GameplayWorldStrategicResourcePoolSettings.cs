namespace Game.Economy.Resources;

/// <summary>How much of a resource a whole world has.</summary>
public sealed record GameplayWorldStrategicResourcePoolSettings(string ResourceKey, float Value);
