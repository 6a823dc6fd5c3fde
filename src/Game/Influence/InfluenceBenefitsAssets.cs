using Game.Configuration;

namespace Game.Influence;

/// <inheritdoc cref="IInfluenceBenefitsAssets"/>
public sealed class InfluenceBenefitsAssets : BaseShippedAssets<InfluenceBenefits>, IInfluenceBenefitsAssets
{
    public IReadOnlyList<BenefitSphereOfInfluenceData> Benefits => Data.Benefits;
    public IReadOnlyList<SphereOfInfluenceTierSO> Tiers => Data.Tiers;

    protected override string FileName => "InfluenceBenefits.json";
}
