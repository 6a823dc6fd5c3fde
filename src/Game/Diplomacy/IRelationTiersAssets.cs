namespace Game.Diplomacy;

/// <summary>Knows what good relations bring.</summary>
public interface IRelationTiersAssets
{
    IReadOnlyList<RelationTierSO> Tiers { get; }
}
