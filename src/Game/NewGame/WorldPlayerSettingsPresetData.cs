namespace Game.NewGame;

/// <summary>Whom the player wants to be.</summary>
public sealed record WorldPlayerSettingsPresetData(string PlayerCountryKey, string PlayerColorHex, string PlayerLeaderKey);
