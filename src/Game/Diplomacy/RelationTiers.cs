namespace Game.Diplomacy;

/// <summary>All steps of good relations.</summary>
public sealed class RelationTiers
{
    public List<RelationTierSO> Tiers { get; set; } = [];
}
