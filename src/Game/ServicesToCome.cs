using Foundation.Numbers;
using Foundation.Services;
using Game.Diplomacy;
using Game.Economy.Loans;
using Game.Economy.Money;
using Game.Economy.Productions;
using Game.Economy.Resources;
using Game.Economy.Science;
using Game.Economy.Trading;
using Game.Exploration;
using Game.Influence;
using Game.Military.Armies;
using Game.Military.Medicine;
using Game.Military.Units;
using Game.Military.War;
using Game.Progress.Tutorial;
using Game.Rewards.Tickets;
using Game.Session;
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
        services.Add<NoSession>().AsAll();
        return services;
    }

    /// <summary>Those that live as long as the program.</summary>
    public static Container AddProgramServicesToCome(this Container services)
    {
        services.Add<NoTutorial>().AsAll();
        services.Add<NoTickets>().AsAll();
        return services;
    }

    private sealed class NoEconomy : IGameplayEconomyManager
    {
        public event Action<PlayerData>? OnUpdatedPlayerBalance { add { } remove { } }
        public event Action<PlayerData, double>? OnAddedToPlayerBalance { add { } remove { } }
        public event Action<PlayerData, double>? OnSpentMoney { add { } remove { } }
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
    }

    private sealed class NoResources : IWorldStrategicResourcesManager
    {
        public event Action<string, string>? OnCountryResourceUpdated { add { } remove { } }
        public event Action<string, int>? OnCountryResourceAdded { add { } remove { } }
        public event Action<string, int>? OnCountryResourceSpent { add { } remove { } }

        public int GetResourceIncomePerTick(string resourceKey, string countryKey) => 0;

        public float GetResourceProductionCooldown(string resourceKey) => 0;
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
    }

    private sealed class NoTrade : IWorldTradingsMissionsManager
    {
        public event Action<TradingMissionData>? OnCompletedMission { add { } remove { } }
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
    }

    private sealed class NoMilitary : IWorldMilitaryManager
    {
        public event Action<PlayerCountryData, PlayerMilitaryData, PlayerUpgradeData>? OnUpgradedCountryMilitary { add { } remove { } }

        public PlayerMilitaryData? GetCountryMilitaryData(string countryKey) => null;

        public IGameMilitaryData? GetCountryMilitaryGameData(PlayerCountryData country) => null;
    }

    private sealed class NoMedicine : IWorldMedicineManager
    {
        public void GenerateNewMedicineToCountry(PlayerCountryData country) { }

        public IArmyUnitsMedicineData? GetCountryArmyUnitsMedicineData(string countryKey, string armyKey, string unitKey) => null;
    }

    private sealed class NoMapUnits : IWorldMapUnitsManager
    {
        public void DestroyAllCountryWorldArmyUnits(string countryKey, string playerKey) { }
    }

    private sealed class NoWars : IWorldWarManager
    {
        public event Action<CountriesBattleResultData>? OnCompletedCountryBattle { add { } remove { } }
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
    }

    private sealed class NoRevolts : IWorldRevoltManager
    {
        public event Action<CountryRevoltResultData>? OnRevoltedInCountry { add { } remove { } }

        public void AddCountryRevoltData(CountryRevoltData revolt) { }

        public void RemoveCountryRevoltData(CountryRevoltData revolt) { }
    }

    private sealed class NoRelations : IDiplomaticRelationsService
    {
        public float GetRelationValueFromTo(string fromPlayerKey, string toPlayerKey) => 0;

        public bool IsPlayerAlly(string fromPlayerKey, string toPlayerKey) => fromPlayerKey == toPlayerKey;

        public void AddDiplomacyRelationsFromFriendlyWar(string fromPlayerKey, string? toPlayerKey, bool isBothWays) { }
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
    }

    private sealed class NoSession : IGameManager
    {
        public event Action? OnStartedGame { add { } remove { } }
    }

    private sealed class NoTutorial : ITutorialService
    {
        public bool IsAnyTutorialActive => false;

        public bool IsNeedToShowTutorial(TutorialType type) => false;
    }

    private sealed class NoTickets : ITicketsService
    {
        public event Action<int>? OnTicketsChanged { add { } remove { } }
    }
}
