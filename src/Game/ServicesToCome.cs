using Foundation.Numbers;
using Foundation.Services;
using Game.Analytics;
using Game.ComputerPlayers;
using Game.Diplomacy;
using Game.Economy.Boosts;
using Game.Economy.Loans;
using Game.Economy.Money;
using Game.Economy.Productions;
using Game.Economy.Resources;
using Game.Economy.Science;
using Game.Economy.Shops;
using Game.Economy.Trading;
using Game.Events.Countries;
using Game.Events.News;
using Game.Events.Policies;
using Game.Events.Quests;
using Game.Events.Story;
using Game.Exploration;
using Game.Influence;
using Game.Military.Armies;
using Game.Military.Medicine;
using Game.Military.Nuclear;
using Game.Military.Treasures;
using Game.Military.Units;
using Game.Military.War;
using Game.NewGame.CustomGames;
using Game.Progress.Leaders;
using Game.Progress.SkillTree;
using Game.Rewards.Books;
using Game.Rewards.Daily;
using Game.Rewards.Managers;
using Game.Rewards.Offers;
using Game.Rewards.Tickets;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Records;

namespace Game;

/// <summary>
/// Parts of the game that aren't built yet. Each answers truthfully that there is nothing, and does nothing. Whoever builds one takes it
/// off this list.
/// </summary>
public static class ServicesToCome
{
    public static Container AddServicesToCome(this Container services)
    {
        services.Add<NoEconomy>().AsAll();
        services.Add<NoProductions>().AsAll();
        services.Add<NoProductionUpdates>().AsAll();
        services.Add<NoScience>().AsAll();
        services.Add<NoResources>().AsAll();
        services.Add<NoStartResourceModifiers>().AsAll();
        services.Add<NoLoans>().AsAll();
        services.Add<NoTrade>().AsAll();
        services.Add<NoArmies>().AsAll();
        services.Add<NoMilitary>().AsAll();
        services.Add<NoMedicine>().AsAll();
        services.Add<NoMapUnits>().AsAll();
        services.Add<NoWars>().AsAll();
        services.Add<NoInfluence>().AsAll();
        services.Add<NoRevolts>().AsAll();
        services.Add<NoRelations>().AsAll();
        services.Add<NoBusinessMissions>().AsAll();
        services.Add<NoStealMissions>().AsAll();
        services.Add<NoExplorations>().AsAll();
        services.Add<NothingYet>().AsAll();
        services.Add<NothingToAwait>().AsAll();
        services.Add<NoArmyPrices>().AsAll();
        return services;
    }

    /// <summary>Those that live as long as the program.</summary>
    public static Container AddProgramServicesToCome(this Container services)
    {
        services.Add<NoAnalytics>().AsAll();
        services.Add<NoTickets>().AsAll();
        return services;
    }

    private sealed class NoEconomy : IGameplayEconomyManager, IGameplayIncomeManager
    {
        public event Action<PlayerData>? OnUpdatedPlayerBalance { add { } remove { } }
        public event Action<PlayerData, double>? OnAddedToPlayerBalance { add { } remove { } }
        public event Action<PlayerData, double>? OnSpentMoney { add { } remove { } }

        public void IncomeTick(float seconds) { }

        public void AddStartMoneyToPlayer(PlayerData player, int money) { }
    }

    private sealed class NoProductions : IWorldProductionsManager
    {
        public event Action<PlayerCountryData>? OnCountryBuildingIncomeChanged { add { } remove { } }
        public event Func<PlayerCountryData, PlayerProductionBuildingData, Task>? OnBuildedProductionBuildingInCountry { add { } remove { } }
        public event Func<PlayerCountryData, PlayerProductionBuildingData, PlayerUpgradeData, Task>? OnUpgradedProductionBuilding { add { } remove { } }
        public event Func<PlayerCountryData, PlayerProductionsData, Task>? OnUpdatedCountryProductions { add { } remove { } }

        public int GetCountCountryProductionsBuildedBuildings(string countryKey) => 0;

        public IGameProductionsData? GetCountryProductionsGameData(PlayerCountryData country) => null;

        public float GetTotalCountryProductionsIncomePerSecond(PlayerCountryData country) => 0;

        public void ResetCountryProduction(string countryKey) { }

        public void Init() { }

        public void UpdateAllProductionsBuildingsIncomeTime(float seconds) { }
    }

    private sealed class NoProductionUpdates : IGameProductionUpdateHandler
    {
        public void Init() { }

        public void Dispose() { }
    }

    private sealed class NoScience : IWorldScienceManager
    {
        public PlayerScienceData? GetCountryScienceData(string countryKey) => null;

        public IGameScienceData? GetCountryScienceGameData(PlayerCountryData country) => null;

        public void ResetCountryScience(string countryKey) { }

        public void Init() { }
    }

    private sealed class NoResources : IWorldStrategicResourcesManager
    {
        public event Action<string, string>? OnCountryResourceUpdated { add { } remove { } }
        public event Action<string, int>? OnCountryResourceAdded { add { } remove { } }
        public event Action<string, int>? OnCountryResourceSpent { add { } remove { } }

        public int GetResourceIncomePerTick(string resourceKey, string countryKey) => 0;

        public float GetResourceProductionCooldown(string resourceKey) => 0;

        public void Init() { }
    }

    private sealed class NoStartResourceModifiers : IGameStrategicResourcesModificatorsManager
    {
        public TaggedAdvencedFloat GetStartStrategicResourcesCountWithModificators(string playerKey, float baseValue) =>
            new(baseValue, addModificatorOnceOnly: true);
    }

    private sealed class NoLoans : IWorldLoanManager
    {
        public event Action<PlayerData, PlayerLoanData>? OnAddedLoanToPlayer { add { } remove { } }
        public event Action<PlayerData, PlayerLoanData>? OnRemovedLoanFromPlayer { add { } remove { } }

        public void Init() { }

        public void UpdateLoansTime(float seconds) { }
    }

    private sealed class NoTrade : IWorldTradingsMissionsManager
    {
        public event Action<TradingMissionData>? OnCompletedMission { add { } remove { } }

        public void Init() { }

        public void UpdateMissionsProgress(float seconds) { }

        public void UpdateMissionRefreshStatus(float seconds) { }
    }

    private sealed class NoArmies : IWorldArmyManager
    {
        public event Action<PlayerData, PlayerCountryData, PlayerArmyData, PlayerArmyUnitData>? OnUpdatedPlayerCountryArmyUnit { add { } remove { } }
        public event Action<PlayerData, PlayerCountryData, PlayerWorldMapArmyData>? OnAddedWorldMapArmyToPlayerCountry { add { } remove { } }
        public event Action<PlayerData, PlayerCountryData, PlayerArmyData, PlayerUpgradeData>? OnUpgradedLevelPlayerCountryArmy { add { } remove { } }
        public event Action<PlayerCountryData, PlayerArmiesData>? OnGeneratedNewCountryArmies { add { } remove { } }
        public event Action<PlayerData, PlayerCountryData, PlayerArmyData, PlayerArmyUnitData>? OnUpgradedLevelPlayerCountryArmyUnit { add { } remove { } }

        public void GenerateArmiesToColonizedCountry(string countryKey, string ownerKey) { }

        public int GetArmyMaxCount(PlayerCountryData country, PlayerArmyData army) => army.MaxCount;

        public ITaggedAdvencedFloat GetArmyUnitPowerPerUnit(PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData unit, IArmyUnitInfo info) =>
            new TaggedAdvencedFloat(info.PowerPerUnit, addModificatorOnceOnly: true);

        public IGameArmyData? GetGameArmyData(string countryKey, string armyKey) => null;

        public IGameArmyData? GetGameArmyData(PlayerCountryData country, PlayerArmyData? army) => null;

        public List<MergetGameArmyData> GetPlayerTotalAllArmiesMergeData(PlayerData player) => [];

        public void UpdateOwnerCountryArmyCapacity(PlayerCountryData country) { }

        public void Init() { }
    }

    private sealed class NoMilitary : IWorldMilitaryManager
    {
        public event Action<PlayerCountryData, PlayerMilitaryData, PlayerUpgradeData>? OnUpgradedCountryMilitary { add { } remove { } }

        public PlayerMilitaryData? GetCountryMilitaryData(string countryKey) => null;

        public IGameMilitaryData? GetCountryMilitaryGameData(PlayerCountryData country) => null;

        public void Init() { }
    }

    private sealed class NoMedicine : IWorldMedicineManager
    {
        public void GenerateNewMedicineToCountry(PlayerCountryData country) { }

        public IArmyUnitsMedicineData? GetCountryArmyUnitsMedicineData(string countryKey, string armyKey, string unitKey) => null;

        public void Init() { }
    }

    private sealed class NoMapUnits : IWorldMapUnitsManager
    {
        public void DestroyAllCountryWorldArmyUnits(string countryKey, string playerKey) { }

        public void Init() { }
    }

    private sealed class NoWars : IWorldWarManager, IWarZoneManager
    {
        public event Action<CountriesBattleResultData>? OnCompletedCountryBattle { add { } remove { } }

        public event Action<CountriesBattleResultData>? OnCompletedLiberationBattle { add { } remove { } }

        public bool IsCountryInvolvedInBattle(string countryKey) => false;

        public bool CanInteractWith(IGameCountryData country) => true;
    }

    private sealed class NoInfluence : IWorldSpheresOfInfluenceProviderManager
    {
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

    private sealed class NoRevolts : IWorldRevoltManager
    {
        public event Action<CountryRevoltResultData>? OnRevoltedInCountry { add { } remove { } }

        public void AddCountryRevoltData(CountryRevoltData revolt) { }

        public void RemoveCountryRevoltData(CountryRevoltData revolt) { }
    }

    private sealed class NoRelations : IDiplomaticRelationsService
    {
        public event Action<string, string>? OnPlayerGainedVassal { add { } remove { } }

        public float GetRelationValueFromTo(string fromPlayerKey, string toPlayerKey) => 0;

        public bool IsPlayerAlly(string fromPlayerKey, string toPlayerKey) => fromPlayerKey == toPlayerKey;

        public void AddDiplomacyRelationsFromFriendlyWar(string fromPlayerKey, string? toPlayerKey, bool isBothWays) { }

        public void Init() { }

        public bool CheckPointForAlly(float value) => false;
    }

    private sealed class NoBusinessMissions : IBusinessMissionService
    {
        public event Action<BusinessMission>? OnMissionStarted { add { } remove { } }
    }

    private sealed class NoStealMissions : IStealMissionService
    {
        public event Action<StealMission>? OnMissionStarted { add { } remove { } }
    }

    private sealed class NoExplorations : IWorldExploringCountriesManager
    {
        public Task ExploreAllCountries(float delay) => Task.CompletedTask;

        public Task HideAllCountries(float delay) => Task.CompletedTask;

        public void Init() { }

        public bool IsPlayerExploringCountryInProcessing(string countryKey) => false;
    }

    private sealed class NoArmyPrices : IWorldArmiesModificatorsProvider
    {
        public void Init() { }

        public void CustomInit(CustomData customData) { }

        public TaggedAdvencedFloat GetBuyPriceModifiers(string ownerKey, float baseValue, bool isColonizedCountry, string countryKey) =>
            new(baseValue, addModificatorOnceOnly: true);

        public TaggedAdvencedFloat GetUpgradePriceModifiers(string ownerKey, float baseValue, bool isColonizedCountry, string countryKey) =>
            new(baseValue, addModificatorOnceOnly: true);
    }

    /// <summary>All those who would only prepare themselves and follow the time.</summary>
    private sealed class NothingYet :
        IWorldStrategicResourcesProductionService,
        IStrategicResourcesTradingService,
        IWorldCountriesShopsManager,
        IPlayerEffectsObserver,
        INuclearService,
        ISubmarineLootService,
        IOceanLootSpawnerHandler,
        IGameTurnsManager,
        IAIAttackDelayProvider,
        IAIArmyModifiersHandler,
        ISphereOfInfluenceBenefitService,
        ISphereOfInfluenceRewards,
        IForeignEconomicMissionProvider,
        IDiplomaticRelationsBenefitsService,
        IWorldPoliciesManager,
        IWorldQuestsManager,
        IWorldNewsManager,
        IWorldCountriesEventsManager,
        ITimedEventsService,
        ITimedMissionService,
        ISkillTreeService,
        IOfflineRewardService,
        IWeeklySupplyDropService,
        IRateUsService,
        IStarterPackService,
        INoAdsService
    {
        public void Init() { }

        public void Update(float seconds) { }

        public void UpdateResourceTrading(float seconds) { }

        public void UpdateTurns(float seconds, float time) { }

        public void DelaysUpdate(float seconds) { }

        public void UpdateRewardsMarksTimeActive(float seconds) { }

        public void UpdatePoliciesTime(float seconds) { }

        public void UpdateTimerToStartEvent(float seconds) { }

        public void UpdateMissions(float seconds) { }

        public void UpdateTimer() { }

        public void Dispose() { }
    }

    /// <summary>All those who would take their time to prepare themselves.</summary>
    private sealed class NothingToAwait :
        IIncomeBoostService,
        IStorylineService,
        ISkillsModificatorsInitializer,
        IDailyRewardsService,
        IDailyQuestsService,
        ILimitedOfferService,
        IBooksService,
        ICountryManagersController,
        ICountryManagerHandler,
        IManagerRewardService
    {
        public Task Init() => Task.CompletedTask;

        public Task Initialize() => Task.CompletedTask;

        public void Dispose() { }
    }

    private sealed class NoAnalytics : IGameSettingsAnalytics
    {
        public void SendSelectedCountryEvent(string countryKey) { }

        public void SendSelectedDifficultyEvent(string difficultyKey) { }
    }

    private sealed class NoTickets : ITicketsService
    {
        public event Action<int>? OnTicketsChanged { add { } remove { } }

        public Task Init() => Task.CompletedTask;

        public bool HasTickets(int count) => false;

        public bool SpendTicket(int count) => false;
    }
}
