namespace Game.Diplomacy;

/// <summary>What other players say while relations lie in a range. Both ends belong to it.</summary>
public sealed class DiplomacyMessage
{
    public int FriendlyPointsLowerBound { get; set; }
    public int FriendlyPointsUpperBound { get; set; }
    public List<string> MessageKey { get; set; } = [];
}
