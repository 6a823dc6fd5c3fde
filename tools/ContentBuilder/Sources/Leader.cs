namespace ContentBuilder.Sources;

/// <summary>An invented person who can lead a country.</summary>
/// <param name="Thing">What tells the nickname in the portrait.</param>
public sealed record Leader(
    string Key,
    int Kind,
    bool IsWoman,
    string Name,
    string Nickname,
    string Slogan,
    string Characteristic,
    string Description,
    string Thing);
