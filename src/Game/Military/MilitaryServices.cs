using Foundation.Numbers;
using Foundation.Services;
using Game.Military.Armies;
using Game.Military.Medicine;
using Game.Military.Nuclear;
using Game.Military.Treasures;
using Game.Military.Units;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Records;

namespace Game.Military;

/// <summary>Armies, wars and what they leave behind.</summary>
public static class MilitaryServices
{
    public static Container AddMilitary(this Container services)
    {
        services.Add<NoArmies>().AsAll();
        services.Add<NoMilitary>().AsAll();
        services.Add<NoMedicine>().AsAll();
        services.Add<NoMapUnits>().AsAll();
        services.Add<NoWars>().AsAll();
        services.Add<NoRocketsAndTreasures>().AsAll();

        services.Add<WorldArmyModifiersInitializer>();
        services.Add<WorldArmiesModificatorsProvider>().AsAll();
        return services;
    }

    private sealed class NoArmies : IWorldArmyManager, IStandIn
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

    private sealed class NoMilitary : IWorldMilitaryManager, IStandIn
    {
        public event Action<PlayerCountryData, PlayerMilitaryData, PlayerUpgradeData>? OnUpgradedCountryMilitary { add { } remove { } }

        public PlayerMilitaryData? GetCountryMilitaryData(string countryKey) => null;

        public IGameMilitaryData? GetCountryMilitaryGameData(PlayerCountryData country) => null;

        public void Init() { }
    }

    private sealed class NoMedicine : IWorldMedicineManager, IStandIn
    {
        public void GenerateNewMedicineToCountry(PlayerCountryData country) { }

        public IArmyUnitsMedicineData? GetCountryArmyUnitsMedicineData(string countryKey, string armyKey, string unitKey) => null;

        public void Init() { }
    }

    private sealed class NoMapUnits : IWorldMapUnitsManager, IStandIn
    {
        public void DestroyAllCountryWorldArmyUnits(string countryKey, string playerKey) { }

        public void Init() { }
    }

    private sealed class NoWars : IWorldWarManager, IWarZoneManager, IStandIn
    {
        public event Action<CountriesBattleResultData>? OnCompletedCountryBattle { add { } remove { } }

        public event Action<CountriesBattleResultData>? OnCompletedLiberationBattle { add { } remove { } }

        public bool IsCountryInvolvedInBattle(string countryKey) => false;

        public bool CanInteractWith(IGameCountryData country) => true;
    }

    private sealed class NoRocketsAndTreasures :
        INuclearService,
        ISubmarineLootService,
        IOceanLootSpawnerHandler,
        IStandIn
    {
        public void Init() { }
    }
}
