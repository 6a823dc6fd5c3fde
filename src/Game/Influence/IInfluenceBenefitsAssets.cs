namespace Game.Influence;

/// <summary>Knows what influence brings.</summary>
public interface IInfluenceBenefitsAssets
{
    IReadOnlyList<BenefitSphereOfInfluenceData> Benefits { get; }
    IReadOnlyList<SphereOfInfluenceTierSO> Tiers { get; }
}
