using Foundation.Services;
using Game.Economy.Boosts;
using Game.Economy.Loans;
using Game.Economy.Money;
using Game.Economy.Prices;
using Game.Economy.Productions;
using Game.Economy.Resources;
using Game.Economy.Science;
using Game.Economy.Shops;
using Game.Economy.Trading;
using Game.World.Buildings;

namespace Game.Economy;

/// <summary>What countries earn and own: money, production, resources, science, trade.</summary>
/// <remarks>
/// <para><see cref="PriceCalculatorService"/> works out prices, and <see cref="WorldCountryShop"/> sells: each thing for sale is a record
/// and a handler.</para>
/// <para>Factories belong to <see cref="WorldProductionsManager"/>, and <see cref="FactoryRules"/> knows what they earn. Every change of a
/// player's money goes through <see cref="GameplayEconomyManager"/>.</para>
/// </remarks>
public static class EconomyServices
{
    public static Container AddEconomy(this Container services)
    {
        services.Add<GameplayEconomyManager>().AsAll();
        services.Add<GameplayIncomeManager>().AsAll();
        services.Add<WorldMyPlayerIncomeModificatorManager>().AsAll();
        services.Add<Earnings>();
        services.Add<IncomeBoostService>().AsAll();
        services.Add<WorldLoanManager>().AsAll();

        services.Add<WorldStrategicResourcesModificatorsProvider>().AsAll();
        services.Add<WorldStrategicResourcesManager>().AsAll();
        services.Add<WorldStrategicResourcesProductionService>().AsAll();
        services.Add<StrategicResourcesTradingService>().AsAll();

        services.Add<WorldTradingModificatorManager>().AsAll();
        services.Add<TradingMissionGenerator>();
        services.Add<TradingFleets>();
        services.Add<TradingPay>();
        services.Add<TradingOffers>();
        services.Add<WorldTradingsMissionsManager>().AsAll();

        services.Add<CountryPricesModifierProvider>().AsAll();
        services.Add<BuildingsPriceModificatorsProvider>().AsAll();
        services.Add<PriceCalculatorService>().AsAll();

        services.Add<WorldProductionModificatorsProvider>().AsAll();
        services.Add<FactoryRules>();
        services.Add<WorldProductionsManager>().AsAll();
        services.Add<GameProductionUpdateHandler>().As<IGameProductionUpdateHandler>();
        services.Add<WorldScienceManager>().AsAll();

        services.Add<CountryProductionBuildingShopItemHandler>().AsAll();
        services.Add<CountryProductionUpgradeShopItemHandler>().AsAll();
        services.Add<CountryBuildingUpgradeShopItemHandler>().AsAll();
        services.Add<PlayerUpgradeShopItemHandler>().AsAll();
        services.Add<WorldCountryShop>().AsAll();
        return services;
    }
}
