namespace ContentBuilder.Sources;

/// <summary>An invented person who can lead a country.</summary>
public sealed record Leader(
    string Key, int Kind, bool IsWoman, string Name, string Nickname, string Slogan, string Characteristic, string Description);
