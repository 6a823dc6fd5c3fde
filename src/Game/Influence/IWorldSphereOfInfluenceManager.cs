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

    /// <summary>Lets the followers win over more people.</summary>
    /// <param name="seconds">Game time since the last call.</param>
    Task UpdateWorldInfluencesAsync(float seconds);
}
