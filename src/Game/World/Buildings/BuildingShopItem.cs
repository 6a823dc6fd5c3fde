/*
 * Prices and sells the next level of a building that stands in a country. Look joins the
 * building's current level with the catalogue's entry for the level above it, and ApplyShopItem
 * hands the upgrade to the buildings manager.
 */
using Foundation.Services;
using Game.Economy.Prices;
using Game.Economy.Shops;

namespace Game.World.Buildings;

/// <summary>The next level of a bank, a trading centre and the like.</summary>
public sealed record CountryBuildingUpgradeShopItemData(string CountryKey, string BuildingKey) : CountryShopItemData(CountryKey);

/// <summary>Sells levels of public buildings.</summary>
public sealed partial class CountryBuildingUpgradeShopItemHandler : BaseCountryShopItemHandler<CountryBuildingUpgradeShopItemData>
{
    [Service] private IWorldBuildingsManager _buildings;
    [Service] private IBuildingsDataManager _catalogue;
    [Service] private IPriceCalculatorService _prices;

    /// <summary>
    /// A building at level 2 is priced by the catalogue's level 3. If the country has no such
    /// building or the catalogue no such level, the result is Offer.Highest.
    /// </summary>
    protected override Offer Look(CountryBuildingUpgradeShopItemData item) =>
        _buildings.GetCountryBuildingData(item.CountryKey, item.BuildingKey) is { } building
            && _catalogue.GetBuildingUpgradeLevelInfo(item.BuildingKey, building.CurrentUpgradeLevel + 1) is { } next
            ? Offer.For(_prices.GetPriceOf(item.CountryKey, next.UpgradePrice, PriceRule.PublicBuilding))
            : Offer.Highest;

    protected override void ApplyShopItem(CountryBuildingUpgradeShopItemData item) =>
        _buildings.UpgradeBuildingInCountry(item.CountryKey, item.BuildingKey);
}
