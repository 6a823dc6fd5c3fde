namespace Game.Influence;

/// <summary>What influence brings.</summary>
public sealed class InfluenceBenefits
{
    public List<BenefitSphereOfInfluenceData> Benefits { get; set; } = [];
    public List<SphereOfInfluenceTierSO> Tiers { get; set; } = [];
}
