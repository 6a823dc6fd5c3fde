using Foundation.Numbers;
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
using Game.World.Records;

namespace Game.Economy;

/// <summary>What countries earn and own: money, production, resources, science, trade.</summary>
public static class EconomyServices
{
    public static Container AddEconomy(this Container services)
    {
        services.Add<NoResources>().AsAll();
        services.Add<NoStartResourceModifiers>().AsAll();
        services.Add<NoLoans>().AsAll();
        services.Add<NoTrade>().AsAll();
        services.Add<NoResourceProduction>().AsAll();
        services.Add<NoResourceTrade>().AsAll();
        services.Add<NoIncomeBoost>().AsAll();

        services.Add<GameplayEconomyManager>().AsAll();
        services.Add<GameplayIncomeManager>().AsAll();
        services.Add<WorldMyPlayerIncomeModificatorManager>().AsAll();

        services.Add<CountryPricesModifierProvider>().AsAll();
        services.Add<BuildingModifierProviderInitializer>();
        services.Add<BuildingModifierProvider>().AsAll();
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
        services.Add<WorldCountryShop>().AsAll();
        return services;
    }

    private sealed class NoResources : IWorldStrategicResourcesManager, IStandIn
    {
        public event Action<string, string>? OnCountryResourceUpdated { add { } remove { } }
        public event Action<string, int>? OnCountryResourceAdded { add { } remove { } }
        public event Action<string, int>? OnCountryResourceSpent { add { } remove { } }

        public int GetResourceIncomePerTick(string resourceKey, string countryKey) => 0;

        public float GetResourceProductionCooldown(string resourceKey) => 0;

        public bool CanUpgradeResourceProduction() => false;

        public float GetUpgradeResourceProductionPrice() => 0;

        public void UpgradeResourceProduction() { }

        public void Init() { }
    }

    private sealed class NoStartResourceModifiers : IGameStrategicResourcesModificatorsManager, IStandIn
    {
        public TaggedAdvencedFloat GetStartStrategicResourcesCountWithModificators(string playerKey, float baseValue) =>
            new(baseValue, addModificatorOnceOnly: true);
    }

    private sealed class NoLoans : IWorldLoanManager, IStandIn
    {
        public event Action<PlayerData, PlayerLoanData>? OnAddedLoanToPlayer { add { } remove { } }
        public event Action<PlayerData, PlayerLoanData>? OnRemovedLoanFromPlayer { add { } remove { } }

        public void Init() { }

        public void UpdateLoansTime(float seconds) { }
    }

    private sealed class NoTrade : IWorldTradingsMissionsManager, IStandIn
    {
        public event Action<TradingMissionData>? OnCompletedMission { add { } remove { } }
        public event Action<TradingMissionData>? OnChangedStateMission { add { } remove { } }
        public event Action? OnChangedCountPlayerTradingFleets { add { } remove { } }
        public event Action? OnNeedToUpdateView { add { } remove { } }

        public bool IsPlayerHasMissionThatHeCanStart => false;

        public int GetAllCountFleets() => 0;

        public int GetCountUsedFleets() => 0;

        public int GetCountFreeFleets() => 0;

        public void Init() { }

        public void UpdateMissionsProgress(float seconds) { }

        public void UpdateMissionRefreshStatus(float seconds) { }
    }

    private sealed class NoResourceProduction : IWorldStrategicResourcesProductionService, IStandIn
    {
        public void Init() { }

        public void Update(float seconds) { }
    }

    private sealed class NoResourceTrade : IStrategicResourcesTradingService, IStandIn
    {
        public event Action? UpdateTimer { add { } remove { } }

        public bool CanBuyToMyPlayer(string resourceKey, string sellerPlayerKey) => false;

        public float GetPriceForResourceToMyPlayer(string resourceKey, string sellerPlayerKey) => 0;

        public (int Bought, int Most) GetBoughtResourceCountToMyPlayer(string resourceKey, string sellerPlayerKey) => default;

        public float GetResourcesTimerToMyPlayer(string sellerPlayerKey) => 0;

        public void TryBuyResourcesFromCountryToMyPlayer(string resourceKey, string sellerPlayerKey) { }

        public void Init() { }

        public void UpdateResourceTrading(float seconds) { }
    }

    private sealed class NoIncomeBoost : IIncomeBoostService, IStandIn
    {
        public Task Init() => Task.CompletedTask;
    }
}
