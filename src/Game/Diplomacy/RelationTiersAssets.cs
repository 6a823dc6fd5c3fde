using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Diplomacy;

/// <summary>All steps of good relations.</summary>
public sealed class RelationTiers
{
    public List<RelationTierSO> Tiers { get; set; } = [];
}

/// <summary>A step of good relations, as the content describes it.</summary>
public sealed class RelationTierSO
{
    public float Threshold { get; set; }
    public float Amount { get; set; }

    [JsonProperty("isOneTime")]
    public bool IsOneTime { get; set; }

    public RelationBenefitType BenefitType { get; set; }
    public string BenefitKey { get; set; } = "";
}

/// <summary>What good relations can bring.</summary>
public enum RelationBenefitType
{
    NonAggression = 0,
    Trade = 1,
    Influence = 2,
    FriendlyPoints = 3,
    Income = 4,
    OneTimeResource = 5,
    OneTimeMoney = 6,
}

/// <summary>Knows what good relations bring.</summary>
public sealed class RelationTiersAssets : BaseShippedAssets<RelationTiers>
{
    public IReadOnlyList<RelationTierSO> Tiers => Data.Tiers;

    protected override string FileName => "RelationTiers.json";
}
