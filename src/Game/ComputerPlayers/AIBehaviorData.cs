namespace Game.ComputerPlayers;

/// <summary>How gladly a country does one thing with its turn, compared with others.</summary>
public sealed class AIBehaviorData
{
    public AIBehaviourTemplate AIBehaviorTemplate { get; set; }
    public float AIBehaviorTemplateChance { get; set; }
}
