using Game.World.Effects;

namespace Game.Influence;

/// <summary>A benefit that followers in a foreign country bring.</summary>
public interface IBenefitSphereOfInfluenceData : IBenefitData
{
    /// <summary>The share of the people who must follow, from 0 to 1.</summary>
    float TargetTriggerNormalizedValue { get; }
}
