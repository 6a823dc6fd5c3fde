using Game.World.Effects;

namespace Game.Influence;

/// <inheritdoc cref="IBenefitSphereOfInfluenceData"/>
public sealed class BenefitSphereOfInfluenceData : BenefitData, IBenefitSphereOfInfluenceData
{
    public float TargetTriggerNormalizedValue { get; set; }
}
