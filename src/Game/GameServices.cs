using Foundation.Services;
using Foundation.Storage;
using Game.Analytics;
using Game.Configuration;
using Game.Economy.Prices;
using Game.Economy.Productions;
using Game.NewGame;
using Game.NewGame.CustomGames;
using Game.Progress.Tutorial;
using Game.Rewards.Offers;
using Game.Saving;
using Game.Session;
using Game.World;
using Game.World.Buildings;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Players;
using Game.World.Statistics;
using Geography;

namespace Game;

/// <summary>Registers all rules of the game: what lives as long as the program, and what lives as long as one world.</summary>
public static class GameServices
{
    /// <summary>Everything that outlasts a world: data sets, saves, the making of worlds.</summary>
    public static Container AddGame(this Container services, GameFolders folders, bool usesSavedCopies = true)
    {
        services.AddGameData(folders, usesSavedCopies);
        services.AddProgramServicesToCome();
        services.AddOutsideWorld();

        services.Add(new StorageService(new DataFolder(Path.Combine(folders.Player, "saves")), new GameJson(GameRecordTypes.Create()))).AsAll();
        services.Add<SaveService>().AsAll();
        services.Add<GlobalSaveService>().AsAll();

        services.Add<TutorialScreenRules>().AsAll();
        services.Add<TutorialPopupRules>().AsAll();
        services.Add<TutorialService>().AsAll();
        services.Add<SessionsHandler>();
        services.Add<GameInitializer>().AsAll();

        services.Add<PlayersDataAssetsCollection>().AsAll();
        services.Add<PlayersDataManager>().AsAll();
        services.Add<CountryProductionBuildingsService>().AsAll();
        services.Add<CountryResourcesGenerator>();
        services.Add<CountryFactoriesGenerator>();
        services.Add<WorldLeadersChoice>();
        services.Add<WorldGenerator>();
        services.Add<OldWorldsUpdate>();
        services.Add<WorldDataManager>().AsAll();
        services.Add<PreStartGameWorldSettingsManager>().AsAll();
        services.Add<WishedScene>().As<IGameScenesManager>();
        services.Add<GameLoader>().AsAll();

        // The map is large: whoever needs it first loads it, and everyone shares it.
        var map = new Lazy<WorldMap>(() => WorldMap.Load(Path.Combine(folders.Content, WorldMap.File)));
        services.Add(map);
        services.Answer(() => map.Value);
        return services;
    }

    /// <summary>What stands where other games ask shops and servers. Each answers at once.</summary>
    private static void AddOutsideWorld(this Container services)
    {
        services.Add<PlayerConsent>();
        services.Add<AnalyticsManager>();
        services.Add<StoreReview>();
        services.Add<PaidPlans>();
    }

    /// <summary>Everything that belongs to one world. Its container is the child of the program's.</summary>
    public static Container AddWorld(this Container services)
    {
        // What isn't built yet comes first: the last one who answers to an interface is the one who is asked.
        services.AddServicesToCome();

        services.Add<SessionOrder>();
        services.Add<GameManager>().AsAll();
        services.Add<AutoSaveService>().AsAll();
        services.Add<ServicesValidatorProvider>().AsAll();
        services.Add<CustomGameStart>();
        services.Add<CustomDataHandlersInitializer>();
        services.Add<NoAnimations>().AsAll();

        services.Add<GameTimeManager>().AsAll();
        services.Add<TimerController>().AsAll();
        services.Add<GameDateService>().AsAll();
        services.Add<GameDateObserver>().AsAll();

        services.Add<WorldManager>().AsAll();
        services.Add<WorldPlayersManager>().AsAll();
        services.Add<WorldLeadersManager>().AsAll();
        services.Add<WorldDifficultiesManager>().AsAll();
        services.Add<WorldColorsManager>().AsAll();
        services.Add<WorldPlayersRatingService>().AsAll();

        services.Add<CountriesIncomes>().AsAll();
        services.Add<WorldContinents>();
        services.Add<GameCountriesBuilder>();
        services.Add<WorldCountriesManager>().AsAll();
        services.Add<WorldMapManager>().AsAll();
        services.Add<WorldCountriesColonizeHandler>();
        services.Add<WorldCountriesExploredHandler>();
        services.Add<WorldBuildingsManager>().AsAll();

        services.Add<GameArmyUpdateHandler>().As<IGameArmyUpdateHandler>();
        services.Add<GameStrategicResourcesUpdateHandler>().As<IGameStrategicResourcesUpdateHandler>();
        services.Add<GameDataUpdateHandler>().AsAll();
        services.Add<GameCountryArmiesObserver>().AsAll();

        services.Add<WorldModificatorsManager>().AsAll();
        services.Add<ModificatorsWorldEffectHandler>().AsAll();
        services.Add<TimedModificatorsWorldEffectHandler>().AsAll();
        services.Add<TimedModificatorsWithIntervalsWorldEffectHandler>().AsAll();
        services.Add<ActionEffectWorldEffectHandler>().AsAll();
        services.Add<CountryWorldEffectHandler>().AsAll();

        // It would take the effects of all others, so it isn't one of the handlers that are asked.
        services.Add<WorldEffectHandler>();
        services.Add<WorldEffectsManager>().AsAll();
        services.Add<WorldBenefitsManager>().AsAll();

        services.Add<MilitaryConditionsHandler>().AsAll();
        services.Add<ScienceConditionsHandler>().AsAll();
        services.Add<WorldConditionsManager>().AsAll();

        services.Add<WorldDiplomacyStatisticsHandler>().As<BaseWorldStatisticsHandler>();
        services.Add<WorldEconomyStatisticsHandler>().As<BaseWorldStatisticsHandler>();
        services.Add<WorldMilitaryStatisticsHandler>().As<BaseWorldStatisticsHandler>().As<IWorldMilitaryStatisticHandler>();
        services.Add<WorldProductionStatisticsHandler>().As<BaseWorldStatisticsHandler>();
        services.Add<WorldSpheresOfInfluencesStatisticsHandler>().As<BaseWorldStatisticsHandler>();
        services.Add<WorldTradingsStatisticsHandler>().As<BaseWorldStatisticsHandler>();
        services.Add<WorldWarsStatisticsHandler>().As<BaseWorldStatisticsHandler>();
        services.Add<WorldStatisticsManager>().AsAll();

        services.Add<CountryPricesModifierProvider>().AsAll();
        services.Add<BuildingModifierProviderInitializer>();
        services.Add<BuildingModifierProvider>().AsAll();
        services.Add<BuildingsPriceModificatorsProvider>().AsAll();
        return services;
    }
}
