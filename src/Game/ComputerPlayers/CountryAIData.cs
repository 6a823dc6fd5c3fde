namespace Game.ComputerPlayers;

/// <summary>The temper of one computer country.</summary>
public sealed class CountryAIData
{
    public string CountryKey { get; set; } = "";
    public float ActionPointsPerTurn { get; set; }
    public List<AIBehaviorData> AIBehaviorData { get; set; } = [];
}
