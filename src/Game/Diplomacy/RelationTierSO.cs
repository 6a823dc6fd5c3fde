using Newtonsoft.Json;

namespace Game.Diplomacy;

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
