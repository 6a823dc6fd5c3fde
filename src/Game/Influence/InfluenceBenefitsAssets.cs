using Game.Configuration;
using Game.World.Effects;

namespace Game.Influence;

/// <summary>What influence brings.</summary>
public sealed class InfluenceBenefits
{
    /// <summary>How often a revolt succeeds, from 0 to 1, before anything makes it surer.</summary>
    public float RevoltSuccessChance { get; set; } = 0.75f;

    public List<BenefitSphereOfInfluenceData> Benefits { get; set; } = [];
    public List<SphereOfInfluenceTierSO> Tiers { get; set; } = [];
}

/// <summary>A benefit that followers in a foreign country bring.</summary>
public interface IBenefitSphereOfInfluenceData : IBenefitData
{
    /// <summary>The share of the people who must follow, from 0 to 1.</summary>
    float TargetTriggerNormalizedValue { get; }
}

/// <inheritdoc cref="IBenefitSphereOfInfluenceData"/>
public sealed class BenefitSphereOfInfluenceData : BenefitData, IBenefitSphereOfInfluenceData
{
    public float TargetTriggerNormalizedValue { get; set; }
}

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

/// <summary>What followers in a foreign country can bring their owner.</summary>
public enum SphereOfInfluenceBenefitType
{
    BaseIncomePercent = 0,
    ResourcePercent = 1,
    BuildTempleInOtherCountries = 2,
    ArmyStrengthBonus = 3,
    TradingBonus = 4,
    UnlockRevolt = 5,
    UpgradeSpreadingSpeedInOtherCountries = 6,
}

/// <summary>All benefits that one source grants.</summary>
public sealed class SourceBenefitsContainerData
{
    public string Source { get; set; } = "";
    public List<BenefitSphereOfInfluenceData> Benefits { get; set; } = [];
}

/// <summary>Knows what influence brings.</summary>
public sealed class InfluenceBenefitsAssets : BaseShippedAssets<InfluenceBenefits>
{
    /// <inheritdoc cref="InfluenceBenefits.RevoltSuccessChance"/>
    public float RevoltSuccessChance => Data.RevoltSuccessChance;
    public IReadOnlyList<BenefitSphereOfInfluenceData> Benefits => Data.Benefits;
    public IReadOnlyList<SphereOfInfluenceTierSO> Tiers => Data.Tiers;

    protected override string FileName => "InfluenceBenefits.json";
}
