namespace Game.Influence;

/// <summary>A step of influence in a foreign country, as the content describes it.</summary>
public sealed class SphereOfInfluenceTierSO
{
    /// <summary>The share of the people who must follow, from 0 to 1.</summary>
    public float Threshold { get; set; }

    public float Amount { get; set; }
    public bool IsOneTime { get; set; }
    public SphereOfInfluenceBenefitType BenefitType { get; set; }
    public string BenefitKey { get; set; } = "";
    public string BenefitName { get; set; } = "";
    public string Description { get; set; } = "";
}
