namespace Game.Configuration;

/// <summary>Where the game finds what ships with it, and where it keeps what belongs to the player.</summary>
public sealed record GameFolders(string Content, string Player);
