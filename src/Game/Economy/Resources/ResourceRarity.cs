namespace Game.Economy.Resources;

/// <summary>How rare a strategic resource is.</summary>
public enum ResourceRarity
{
    None = 0,
    Common = 1,
    Rare = 2,
    Epic = 3,
}
