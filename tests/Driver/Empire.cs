using Foundation.Services;
using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Productions;
using Game.Economy.Resources;
using Game.Economy.Shops;
using Game.World.Buildings;
using Game.World.Countries;
using Game.World.Players;

namespace Driver;

/// <summary>Makes a new game one of many hours: screens then have to find room for long names, large numbers and long lists.</summary>
public static class Empire
{
    private const double Money = 777_777_777;

    private static readonly string[] RaisedForAll =
    [
        UpgradeKeys.CountShips, UpgradeKeys.ShipsCapacity, UpgradeKeys.CountResearchers, UpgradeKeys.SpeedExploring, UpgradeKeys.LoanLimit,
        UpgradeKeys.InterestRate,
    ];

    public static void Make(Container services, int colonies = 40)
    {
        var countries = services.Get<IWorldCountriesManager>();
        var me = services.Get<IWorldPlayersManager>().GetMyPlayerData();
        var relations = services.Get<IDiplomaticRelationsService>();

        // One point more, and all countries would become allies and the game would be won.
        var almostAlly = services.Get<IDiplomacyDataService>().GetPointsToVassalize() - 0.2f;
        foreach (var country in countries.GetAllWorldCountriesData())
        {
            countries.ExploreCountry(me.Key, country.Key);
            relations.SetRelationValueFromTo(country.BaseOwnerPlayerKey!, me.Key, almostAlly, isBothWays: true);
        }

        // The longest names are the hardest. One of them stays foreign, for the screens of war and friendship.
        var names = countries.GetAllWorldCountriesData()
            .Where(country => country.Key != me.BaseCountryKey && country.Key != Examples.Foreign)
            .OrderByDescending(country => country.Key.Length);
        foreach (var country in names.Take(colonies).ToList())
            countries.ColonizeCountry(me, country, isInteractWithColonies: false);

        me.Balance = Money;
        BuyAll(services, me.BaseCountryKey);
        foreach (var colony in me.GetAllCountriesKeys().Take(5).ToList())
            BuyAll(services, colony);

        services.Get<IWorldStrategicResourcesManager>().AddAllStrategicResourcesToCountry(me.BaseCountryKey, 1_000_000);
        me.Balance = Money;
    }

    /// <summary>Buys all levels but the last one, whose price is the highest.</summary>
    private static void BuyAll(Container services, string countryKey)
    {
        var shop = services.Get<IWorldCountryShop>();
        var country = services.Get<IWorldCountriesManager>().GetCountryData(countryKey)!;
        foreach (var factory in services.Get<IWorldProductionsManager>().GetCountryProductionsGameData(country)!.Buildings)
        {
            shop.Buy(new CountryProductionBuildingShopItemData(countryKey, factory.Key));
            foreach (var track in (string[])[factory.CapacityIncomeUpgrade.Key, factory.SpeedIncomeUpgrade.Key])
                for (var level = 0; level < 11; level++)
                    shop.Buy(new CountryProductionUpgradeShopItemData(countryKey, factory.Key, track));
        }

        foreach (var track in RaisedForAll)
            while (shop.Look(new PlayerUpgradeShopItemData(countryKey, track)) is { State: OfferState.Open, Price: < 1_000_000 }
                && shop.Buy(new PlayerUpgradeShopItemData(countryKey, track)))
            {
            }

        foreach (var building in (string[])[BuildingKeys.Bank, BuildingKeys.TradingCenter])
            for (var level = 0; level < 9; level++)
                shop.Buy(new CountryBuildingUpgradeShopItemData(countryKey, building));
    }
}
