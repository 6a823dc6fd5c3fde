using System.Globalization;
using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.Economy.Shops;
using Game.Economy.Trading;
using Game.Exploration;
using Game.Influence;
using Game.Military.Armies;
using Game.Military.Treasures;
using Game.Economy.Money;
using Game.World.Buildings;
using Game.World.Records;

namespace Worlds;

/// <summary>What lasting things cost at home, in seconds of all that the player earns. A few seconds are small change.</summary>
internal static class PaperPrices
{
    private static readonly string[] Armies = [ArmyKeys.Soldiers, ArmyKeys.Drones, ArmyKeys.Tanks];

    private static readonly string[] OfPlayer =
    [
        UpgradeKeys.CountShips, UpgradeKeys.ShipsCapacity, UpgradeKeys.CountResearchers, UpgradeKeys.SpeedExploring,
        UpgradeKeys.LoanLimit, UpgradeKeys.InterestRate, UpgradeKeys.BoostResources,
    ];

    public static string Describe(PlayedWorld world, PlayerData me, double income)
    {
        var (shop, home) = (world.Get<IWorldCountryShop>(), me.BaseCountryKey);
        var armies = world.Get<IWorldArmyManager>();
        List<(string Name, CountryShopItemData Item)> items =
        [
            .. world.Get<IWorldBuildingsManager>().GetMainCountryOwnerGameBuildingsData(home)
                .Select(building => (building.Key, (CountryShopItemData)new CountryBuildingUpgradeShopItemData(home, building.Key))),
            .. OfPlayer.Select(key => (key, (CountryShopItemData)new PlayerUpgradeShopItemData(home, key))),
            ("military", new CountryMilitaryUpgradeShopItemData(home, UpgradeKeys.Military)),
            ("temple", new CountrySphereOfInfluenceUpgradeShopItemData(home, UpgradeKeys.CountReligionBuildings)),
            ("preachers", new CountrySphereOfInfluenceUpgradeShopItemData(home, UpgradeKeys.SpreadingSpeedReligion)),
        ];
        foreach (var key in Armies)
            if (armies.GetGameArmyData(home, key) is { } army)
            {
                items.AddRange(army.Upgrades.Select(track => (track.Key, (CountryShopItemData)new ArmyUpgradeShopItemData(
                    home, key, track.Key))));
                items.AddRange(army.Units.Select(unit => (unit.Key, (CountryShopItemData)new ArmyUnitUpgradeShopItemData(
                    home, key, unit.Key))));
            }

        return string.Join(
            ", ",
            items.Select(item => (item.Name, Offer: shop.Look(item.Item))).Where(item => item.Offer.State == OfferState.Open)
                .Select(item => string.Create(
                    CultureInfo.InvariantCulture,
                    $"{item.Name.Replace("_upgrade", "").Replace("_unit", "").Replace("_army", "")} {item.Offer.Price / income:0.#}")));
    }

    /// <summary>The best voyages that all fleets can make at the same time.</summary>
    public static List<TradingMissionData> BestVoyages(PlayedWorld world)
    {
        var trade = world.Get<IWorldTradingsMissionsManager>();
        return [.. trade.GetAllMissions().OrderByDescending(PayOf).Take(trade.GetAllCountFleets())];
    }

    public static float PayOf(TradingMissionData mission) => mission.IncomeReward + mission.AdditionalReward;

    /// <summary>What comes in one piece, in seconds of all that the player earns. Less than a quarter of a minute is no event.</summary>
    public static string DescribeFinds(PlayedWorld world, double income)
    {
        var (voyages, treasure, theft) = (
            BestVoyages(world).Sum(PayOf),
            world.Get<ISubmarineLootSlotsService>().UsualMoney,
            world.Get<IForeignEconomicMissionsDataService>().GetStealRewardAmount()
                * world.Get<IWorldExploringCountriesManager>().GetAllPlayerCountResearchers());
        return string.Create(
            CultureInfo.InvariantCulture,
            $"all fleets bring {voyages / income:0} s of income, a treasure {treasure / income:0} s, a theft {theft / income:0} s");
    }
}
