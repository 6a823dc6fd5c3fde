namespace Game.Influence;

/// <summary>What followers in foreign countries bring to the player at this computer. To all other players they bring nothing.</summary>
public interface ISphereOfInfluenceBenefitService
{
    void Init();

    /// <summary>Gives what a changed share of followers brings, and ends what it no longer does.</summary>
    /// <param name="followersPercent">From 0 to 1.</param>
    void EvaluateBenefits(string sphereOwnerKey, string countryKey, float followersPercent);

    /// <summary>Whether a country's followers bring this, or anything at all.</summary>
    bool HasBenefit(string sphereOwnerKey, string countryKey, SphereOfInfluenceBenefitType? benefitType = null);

    /// <summary>The steps that are reached in a country, lowest first.</summary>
    IReadOnlyList<SphereOfInfluenceTierSO> GetActiveBenefits(string sphereOwnerKey, string countryKey);

    /// <summary>Those that are still to come.</summary>
    IReadOnlyList<SphereOfInfluenceTierSO> GetInactiveBenefits(string sphereOwnerKey, string countryKey);
}
