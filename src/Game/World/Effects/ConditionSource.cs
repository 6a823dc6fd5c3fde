namespace Game.World.Effects;

/// <summary>Whom a condition is asked of.</summary>
public enum ConditionSource
{
    Player = 0,
    Country = 1,
}
