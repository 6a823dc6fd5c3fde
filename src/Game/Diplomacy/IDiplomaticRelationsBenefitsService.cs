namespace Game.Diplomacy;

/// <summary>A step of good relations and what it brings.</summary>
public sealed class RelationTier
{
    /// <summary>The name of its kind, a <see cref="RelationBenefitType"/>.</summary>
    public string TierName { get; set; } = "";

    /// <summary>The relation from which on it holds.</summary>
    public float Threshold { get; set; }

    public float Amount { get; set; }
    public bool IsOneTime { get; set; }
    public string BenefitKey { get; set; } = "";
}

/// <summary>What good relations bring to the player.</summary>
public interface IDiplomaticRelationsBenefitsService
{
    /// <summary>The steps that the player has reached with another, lowest first.</summary>
    IReadOnlyList<RelationTier> GetActiveBenefits(string fromPlayerKey, string toPlayerKey);

    /// <summary>Those that are still to come.</summary>
    IReadOnlyList<RelationTier> GetInactiveBenefits(string fromPlayerKey, string toPlayerKey);

    void Init();

    /// <summary>Whether a player likes the other so much that he grants him this.</summary>
    bool HasBenefit(string fromPlayerKey, string toPlayerKey, RelationBenefitType benefit);
}
