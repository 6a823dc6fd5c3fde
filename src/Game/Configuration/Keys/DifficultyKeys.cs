namespace Game.Configuration.Keys;

/// <summary>The difficulties a new game can have.</summary>
public static class DifficultyKeys
{
    public const string Easy = "easy_gameplay_difficulty";
    public const string Normal = "normal_gameplay_difficulty";
    public const string Hard = "hard_gameplay_difficulty";
}
