namespace Game.Rewards.Managers;

/// <summary>How rare a country manager is.</summary>
public enum Rarity
{
    None = 0,
    Common = 1,
    Rare = 2,
    Epic = 3,
    Legendary = 4,
    Special = 5,
}
