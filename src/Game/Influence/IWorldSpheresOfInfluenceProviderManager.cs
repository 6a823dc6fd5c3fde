using Game.NewGame.CustomGames;
using Game.World.Records;

namespace Game.Influence;

/// <summary>Knows who spreads which kind of influence, and tells what they all tell.</summary>
public interface IWorldSpheresOfInfluenceProviderManager : ICustomDataHandler
{
    /// <summary>People all over the world have changed their minds.</summary>
    event Action<IWorldSphereOfInfluenceManager>? OnUpdatedWorldSpheresOfInfluence;

    /// <inheritdoc cref="IWorldSphereOfInfluenceManager.OnUpdatedCountrySpheresOfInfluences"/>
    event Action<IWorldSphereOfInfluenceManager, PlayerCountryData, IReadOnlyList<PlayerCountrySphereOfInfluenceData>>? OnUpdatedCountrySpheresOfInfluences;

    event Action<IWorldSphereOfInfluenceManager, PlayerCountryData, PlayerCountrySphereOfInfluenceData, PlayerSphereOfInfluenceBuildingData>?
        OnBuildedSphereOfInfluenceBuildingInCountry;

    /// <inheritdoc cref="IWorldSphereOfInfluenceManager.OnUpgradedSphereOfInfluenceInCountry"/>
    event Func<IWorldSphereOfInfluenceManager, PlayerCountryData, PlayerCountrySphereOfInfluenceData, PlayerUpgradeData, Task>?
        OnUpgradedSphereOfInfluenceInCountry;

    void Init();

    IReadOnlyList<IWorldSphereOfInfluenceManager> GetAllWorldSphereOfInfluenceManagers();

    /// <returns>None when nobody spreads this kind.</returns>
    IWorldSphereOfInfluenceManager? GetWorldSphereOfInfluenceManager(SphereOfInfluenceType type);

    /// <summary>Lets a player win followers of every kind there.</summary>
    void AddSphereOfInfluenceToCountry(string countryKey, string playerKey);

    GameCountrySpheresOfInfluenceData GetCountryGameCountrySpheresOfInfluenceData(PlayerCountryData country);
}
