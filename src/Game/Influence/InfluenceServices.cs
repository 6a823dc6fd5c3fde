using Foundation.Services;
using Game.World.Records;

namespace Game.Influence;

/// <summary>What people believe in, and what comes of it.</summary>
public static class InfluenceServices
{
    public static Container AddInfluence(this Container services)
    {
        services.Add<NoInfluence>().AsAll();
        services.Add<NoRevolts>().AsAll();
        services.Add<NoBenefits>().AsAll();
        return services;
    }

    private sealed class NoInfluence : IWorldSpheresOfInfluenceProviderManager, IStandIn
    {
        public event Action<IWorldSphereOfInfluenceManager>? OnUpdatedWorldSpheresOfInfluence { add { } remove { } }

        public event Action<IWorldSphereOfInfluenceManager, PlayerCountryData, PlayerCountrySphereOfInfluenceData>? OnUpdatedCountrySphereOfInfluence { add { } remove { } }

        public event Action<IWorldSphereOfInfluenceManager, PlayerCountryData, PlayerCountrySphereOfInfluenceData, PlayerSphereOfInfluenceBuildingData>?
            OnBuildedSphereOfInfluenceBuildingInCountry { add { } remove { } }

        public event Func<IWorldSphereOfInfluenceManager, PlayerCountryData, PlayerCountrySphereOfInfluenceData, PlayerUpgradeData, Task>?
            OnUpgradedSphereOfInfluenceInCountry { add { } remove { } }

        public IReadOnlyList<IWorldSphereOfInfluenceManager> GetAllWorldSphereOfInfluenceManagers() => [];

        public IWorldSphereOfInfluenceManager? GetWorldSphereOfInfluenceManager(SphereOfInfluenceType type) => null;

        public void AddSphereOfInfluenceToCountry(string countryKey, string playerKey) { }

        public GameCountrySpheresOfInfluenceData GetCountryGameCountrySpheresOfInfluenceData(PlayerCountryData country) => new();

        public void Init() { }
    }

    private sealed class NoRevolts : IWorldRevoltManager, IStandIn
    {
        public event Action<CountryRevoltResultData>? OnRevoltedInCountry { add { } remove { } }

        public bool ContainRevolt(string countryKey, string revoltOwnerKey, string? revoltSourceKey) => false;

        public void AddCountryRevoltData(CountryRevoltData revolt) { }

        public void RemoveCountryRevoltData(CountryRevoltData revolt) { }
    }

    private sealed class NoBenefits :
        ISphereOfInfluenceBenefitService,
        ISphereOfInfluenceRewards,
        IStandIn
    {
        public void Init() { }

        public void UpdateRewardsMarksTimeActive(float seconds) { }
    }
}
