namespace Game.Influence;

/// <summary>All benefits that one source grants.</summary>
public sealed class SourceBenefitsContainerData
{
    public string Source { get; set; } = "";
    public List<BenefitSphereOfInfluenceData> Benefits { get; set; } = [];
}
