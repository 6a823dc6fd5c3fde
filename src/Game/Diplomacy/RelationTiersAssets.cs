using Game.Configuration;

namespace Game.Diplomacy;

/// <inheritdoc cref="IRelationTiersAssets"/>
public sealed class RelationTiersAssets : BaseShippedAssets<RelationTiers>, IRelationTiersAssets
{
    public IReadOnlyList<RelationTierSO> Tiers => Data.Tiers;

    protected override string FileName => "RelationTiers.json";
}
