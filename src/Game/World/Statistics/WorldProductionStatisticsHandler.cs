using Foundation.Services;
using Game.Economy.Productions;
using Game.Economy.Resources;
using Game.World.Countries;
using Game.World.Records;

namespace Game.World.Statistics;

/// <summary>Counts the player's factories and resources.</summary>
public sealed partial class WorldProductionStatisticsHandler : BaseWorldStatisticsHandler
{
    [Service] private IWorldProductionsManager _productions;
    [Service] private IWorldStrategicResourcesManager _resources;
    [Service] private IWorldCountriesManager _countries;

    public PlayerProductionStatisticsData GetProductionStatistics() => Statistics.ProductionStatistics;

    protected override void SubscribeToEvents()
    {
        _productions.OnBuildedProductionBuildingInCountry += CountBuilding;
        _productions.OnUpgradedProductionBuilding += CountUpgrade;
        _resources.OnCountryResourceAdded += CountEarned;
        _resources.OnCountryResourceSpent += CountSpent;
    }

    protected override void UnsubscribeFromEvents()
    {
        _productions.OnBuildedProductionBuildingInCountry -= CountBuilding;
        _productions.OnUpgradedProductionBuilding -= CountUpgrade;
        _resources.OnCountryResourceAdded -= CountEarned;
        _resources.OnCountryResourceSpent -= CountSpent;
    }

    private Task CountBuilding(PlayerCountryData country, PlayerProductionBuildingData building)
    {
        if (IsMe(country.CurrentOwnerPlayerKey))
            GetProductionStatistics().TotalBuiltProductionBuildingsCount++;

        return Task.CompletedTask;
    }

    private Task CountUpgrade(PlayerCountryData country, PlayerProductionBuildingData building, PlayerUpgradeData upgrade)
    {
        if (IsMe(country.CurrentOwnerPlayerKey))
            GetProductionStatistics().TotalProductionBuildingsUpgradesCount++;

        return Task.CompletedTask;
    }

    private void CountEarned(string countryKey, int amount)
    {
        if (IsMe(_countries.GetCountryData(countryKey)?.CurrentOwnerPlayerKey))
            GetProductionStatistics().TotalResourcesEarned += amount;
    }

    // The event doesn't say which country has spent it, so everything counts.
    private void CountSpent(string resourceKey, int amount) => GetProductionStatistics().TotalResourcesSpent += amount;
}
