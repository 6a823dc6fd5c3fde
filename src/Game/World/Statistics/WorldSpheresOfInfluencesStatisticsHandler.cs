using Game.Influence;
using Game.World.Records;

namespace Game.World.Statistics;

/// <summary>Counts the player's temples, and the revolts that he has started.</summary>
public sealed class WorldSpheresOfInfluencesStatisticsHandler : BaseWorldStatisticsHandler
{
    private IWorldSpheresOfInfluenceProviderManager _spheres = null!;
    private IWorldRevoltManager _revolts = null!;

    public void Construct(IWorldSpheresOfInfluenceProviderManager spheres, IWorldRevoltManager revolts)
    {
        _spheres = spheres;
        _revolts = revolts;
    }

    public PlayerSpheresOfInfluencesStatisticsData GetSpheresOfInfluencesStatistics() => Statistics.SpheresOfInfluencesStatistics;

    /// <returns>None for a kind that nobody spreads.</returns>
    public PlayerSphereOfInfluenceStatisticsData? GetSphereOfInfluenceStatistics(SphereOfInfluenceType type) =>
        GetSpheresOfInfluencesStatistics().GetInfluenceStatistics(type);

    public override void Init()
    {
        foreach (var sphere in _spheres.GetAllWorldSphereOfInfluenceManagers())
            OfKind(sphere);
    }

    protected override void SubscribeToEvents()
    {
        _spheres.OnBuildedSphereOfInfluenceBuildingInCountry += CountBuilding;
        _spheres.OnUpgradedSphereOfInfluenceInCountry += CountUpgrade;
        _revolts.OnRevoltedInCountry += CountRevolt;
    }

    protected override void UnsubscribeFromEvents()
    {
        _spheres.OnBuildedSphereOfInfluenceBuildingInCountry -= CountBuilding;
        _spheres.OnUpgradedSphereOfInfluenceInCountry -= CountUpgrade;
        _revolts.OnRevoltedInCountry -= CountRevolt;
    }

    private PlayerSphereOfInfluenceStatisticsData OfKind(IWorldSphereOfInfluenceManager sphereManager)
    {
        var type = sphereManager.GetSpheresOfInfluenceType();
        if (GetSphereOfInfluenceStatistics(type) is not { } statistics)
        {
            statistics = new PlayerSphereOfInfluenceStatisticsData { SphereOfInfluenceType = type };
            GetSpheresOfInfluencesStatistics().AllInfluencesStatistics.Add(statistics);
        }

        return statistics;
    }

    private void CountBuilding(
        IWorldSphereOfInfluenceManager sphereManager, PlayerCountryData country, PlayerCountrySphereOfInfluenceData sphere, PlayerSphereOfInfluenceBuildingData building)
    {
        if (IsMe(sphere.OwnerKey))
            OfKind(sphereManager).TotalBuiltChurches++;
    }

    private Task CountUpgrade(
        IWorldSphereOfInfluenceManager sphereManager, PlayerCountryData country, PlayerCountrySphereOfInfluenceData sphere, PlayerUpgradeData upgrade)
    {
        if (IsMe(sphere.OwnerKey) && sphereManager.GetCountrySphereOfInfluenceCurrentUpgradeLevelData(country.Key, sphere.OwnerKey, upgrade.Key) is { } level)
            OfKind(sphereManager).TotalCountInfluenceInvestedMoney += level.Price;

        return Task.CompletedTask;
    }

    private void CountRevolt(CountryRevoltResultData revolt)
    {
        if (!IsMe(revolt.RevoltOwnerKey))
            return;

        foreach (var sphereManager in _spheres.GetAllWorldSphereOfInfluenceManagers())
        {
            if (sphereManager.GetCountrySphereOfInfluenceByKey(revolt.CountryKey, revolt.RevoltSourceKey) == null)
                continue;

            if (revolt.IsSuccessfully)
                OfKind(sphereManager).CountSuccessfulRevolts++;
            else
                OfKind(sphereManager).CountFailedRevolts++;
            return;
        }
    }
}
