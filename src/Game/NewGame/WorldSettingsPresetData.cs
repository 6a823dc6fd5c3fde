namespace Game.NewGame;

/// <summary>What the player chose for a new game.</summary>
public sealed record WorldSettingsPresetData(WorldPlayerSettingsPresetData MainPlayerSettingsPresetData, string GameplayWorldDifficultyKey);
