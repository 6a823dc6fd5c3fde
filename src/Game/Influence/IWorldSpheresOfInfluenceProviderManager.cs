using Game.World.Records;

namespace Game.Influence;

/// <summary>Knows who spreads which kind of influence.</summary>
public interface IWorldSpheresOfInfluenceProviderManager
{
    /// <summary>People all over the world have changed their minds.</summary>
    event Action<IWorldSphereOfInfluenceManager>? OnUpdatedWorldSpheresOfInfluence;

    event Action<IWorldSphereOfInfluenceManager, PlayerCountryData, PlayerCountrySphereOfInfluenceData>? OnUpdatedCountrySphereOfInfluence;

    event Action<IWorldSphereOfInfluenceManager, PlayerCountryData, PlayerCountrySphereOfInfluenceData, PlayerSphereOfInfluenceBuildingData>?
        OnBuildedSphereOfInfluenceBuildingInCountry;

    event Func<IWorldSphereOfInfluenceManager, PlayerCountryData, PlayerCountrySphereOfInfluenceData, PlayerUpgradeData, Task>?
        OnUpgradedSphereOfInfluenceInCountry;

    IReadOnlyList<IWorldSphereOfInfluenceManager> GetAllWorldSphereOfInfluenceManagers();

    /// <returns>None when nobody spreads this kind.</returns>
    IWorldSphereOfInfluenceManager? GetWorldSphereOfInfluenceManager(SphereOfInfluenceType type);

    void AddSphereOfInfluenceToCountry(string countryKey, string playerKey);

    GameCountrySpheresOfInfluenceData GetCountryGameCountrySpheresOfInfluenceData(PlayerCountryData country);

    void Init();
}
