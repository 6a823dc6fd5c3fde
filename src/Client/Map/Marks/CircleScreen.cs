namespace Client.Map.Marks;

/// <summary>What the menu around a capital leads to.</summary>
public enum CircleScreen
{
    None = 0,
    Influence = 1,
    Production = 2,
    Trading = 3,
    ColonizeOrArmy = 4,
}
