using Foundation.Services;
using Game.Influence;
using Game.World.Records;

namespace Game.World.Statistics;

/// <summary>Hears what the player pays for influence.</summary>
public interface IWorldSpheresOfInfluencesStatisticsHandler
{
    void HandleInfluencePurchase(SphereOfInfluenceType type, float price);
}

/// <summary>Counts the player's temples and what he has paid for them, and the revolts that he has started.</summary>
public sealed partial class WorldSpheresOfInfluencesStatisticsHandler
    : BaseWorldStatisticsHandler, IWorldSpheresOfInfluencesStatisticsHandler
{
    [Service] private IWorldSpheresOfInfluenceProviderManager _spheres;
    [Service] private IWorldRevoltManager _revolts;

    public PlayerSpheresOfInfluencesStatisticsData GetSpheresOfInfluencesStatistics() => Statistics.SpheresOfInfluencesStatistics;

    /// <returns>Null for a kind that doesn't exist in this world.</returns>
    public PlayerSphereOfInfluenceStatisticsData? GetSphereOfInfluenceStatistics(SphereOfInfluenceType type) =>
        GetSpheresOfInfluencesStatistics().GetInfluenceStatistics(type);

    public void HandleInfluencePurchase(SphereOfInfluenceType type, float price) => OfKind(type).TotalCountInfluenceInvestedMoney += price;

    public override void Init()
    {
        foreach (var sphere in _spheres.GetAllWorldSphereOfInfluenceManagers())
            OfKind(sphere.GetSpheresOfInfluenceType());
    }

    protected override void SubscribeToEvents()
    {
        _spheres.OnBuildedSphereOfInfluenceBuildingInCountry += CountBuilding;
        _revolts.OnRevoltedInCountry += CountRevolt;
    }

    protected override void UnsubscribeFromEvents()
    {
        _spheres.OnBuildedSphereOfInfluenceBuildingInCountry -= CountBuilding;
        _revolts.OnRevoltedInCountry -= CountRevolt;
    }

    private PlayerSphereOfInfluenceStatisticsData OfKind(SphereOfInfluenceType type)
    {
        if (GetSphereOfInfluenceStatistics(type) is not { } statistics)
        {
            statistics = new PlayerSphereOfInfluenceStatisticsData { SphereOfInfluenceType = type };
            GetSpheresOfInfluencesStatistics().AllInfluencesStatistics.Add(statistics);
        }

        return statistics;
    }

    private void CountBuilding(
        IWorldSphereOfInfluenceManager sphereManager,
        PlayerCountryData country,
        PlayerCountrySphereOfInfluenceData sphere,
        PlayerSphereOfInfluenceBuildingData building)
    {
        if (IsMe(sphere.OwnerKey))
            OfKind(sphereManager.GetSpheresOfInfluenceType()).TotalBuiltChurches++;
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
                OfKind(sphereManager.GetSpheresOfInfluenceType()).CountSuccessfulRevolts++;
            else
                OfKind(sphereManager.GetSpheresOfInfluenceType()).CountFailedRevolts++;
            return;
        }
    }
}
