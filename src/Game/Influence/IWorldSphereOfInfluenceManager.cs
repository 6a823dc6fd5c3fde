using Game.Economy.Upgrades;
using Game.World.Records;

namespace Game.Influence;

/// <summary>Spreads one kind of influence over the world.</summary>
public interface IWorldSphereOfInfluenceManager
{
    SphereOfInfluenceType GetSpheresOfInfluenceType();

    void AddSphereOfInfluenceToCountry(string countryKey, string playerKey);

    void RemoveSphereOfInfluenceFromCountry(PlayerCountryData country, string playerKey);

    PlayerCountrySphereOfInfluenceData? GetCountrySphereOfInfluenceByOwner(PlayerCountryData country, string ownerKey);

    PlayerCountrySphereOfInfluenceData? GetCountrySphereOfInfluenceByOwner(string countryKey, string ownerKey);

    PlayerCountrySphereOfInfluenceData? GetCountrySphereOfInfluenceByKey(string countryKey, string sphereKey);

    IUpgradeLeveData? GetCountrySphereOfInfluenceCurrentUpgradeLevelData(string countryKey, string ownerKey, string upgradeKey);

    /// <returns>None where nobody has been won over yet.</returns>
    IGameCountrySphereOfInfluenceData? GetGameCountrySphereOfInfluenceData(string countryKey, string ownerKey);

    /// <summary>Most followers first. The list is filled anew by the next call: read it at once.</summary>
    IReadOnlyList<PlayerCountrySphereOfInfluenceData> GetCountrySortedByFollowers(string countryKey);

    /// <summary>The share of a country's people who follow somebody, from 0 to 1.</summary>
    float GetCountrySpheresOfInfluenceFollowersNormalizedValue(string countryKey, string ownerKey);

    /// <summary>The share of a country's people who follow nobody, from 0 to 1.</summary>
    float GetCountrySpheresOfInfluenceFreeFollowersNormalizedValue(string countryKey);

    /// <summary>How many people of a country follow nobody.</summary>
    int GetCountrySpheresOfInfluenceFreeFollowers(string countryKey);

    /// <summary>The share of all people in the world who follow a player, from 0 to 1.</summary>
    float GetPlayerSpheresOfInfluenceFollowersInWorldNormalizedValue(PlayerData player);

    /// <summary>New followers in each second.</summary>
    int GetCountrySpreadingSpeedSphereOfInfluence(string countryKey, string ownerKey);

    int GetCurrentCountBuildedSphereOfInfluenceBuildings(string countryKey, string ownerKey);

    int GetMaxCountCanBuildedSphereOfInfluenceBuildings(string countryKey, string ownerKey);

    /// <summary>In the order in which followers bring them.</summary>
    IReadOnlyList<BenefitSphereOfInfluenceData> GetAllSphereOfInfluenceBenefits();

    bool IsCountrySphereOfInfluenceBenefitsBenefitActivated(string countryKey, string ownerKey, string benefitKey);

    /// <summary>Lets the followers win over more people.</summary>
    /// <param name="seconds">Game time since the last call.</param>
    Task UpdateWorldInfluencesAsync(float seconds);
}
