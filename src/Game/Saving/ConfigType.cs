namespace Game.Saving;

/// <summary>The kinds of games.</summary>
public enum ConfigType
{
    Standard = 0,
    Challenge = 1,
    Custom = 2,
    Quick = 3,
    Etc = 4,
}
