namespace Game.ComputerPlayers;

/// <summary>What a computer country can do with its turn.</summary>
public enum AIBehaviourTemplate
{
    Aggressive = 0,
    Defensive = 1,
    SphereOfIfluence = 2,
    Armies = 3,
    Buildings = 4,
    Idle = 5,
}
