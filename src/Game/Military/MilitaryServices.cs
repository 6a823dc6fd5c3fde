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
        services.Add<NoMapUnits>().AsAll();
        services.Add<NoWars>().AsAll();
        services.Add<NoRocketsAndTreasures>().AsAll();

        services.Add<WorldArmyModifiersInitializer>();
        services.Add<WorldArmiesModificatorsProvider>().AsAll();
        services.Add<WorldArmiesAdvencedParametersProvider>().AsAll();
        services.Add<GameArmiesBuilder>();
        services.Add<WorldArmyManager>().AsAll();
        services.Add<WorldArmyUpgradeHandler>().AsAll();
        services.Add<WorldMilitaryManager>().AsAll();
        services.Add<WorldMedicineManager>().AsAll();

        services.Add<ArmyUnitsShopItemHandler>().AsAll();
        services.Add<ArmyUnitUpgradeShopItemHandler>().AsAll();
        services.Add<ArmyUpgradeShopItemHandler>().AsAll();
        services.Add<CountryMilitaryUpgradeShopItemHandler>().AsAll();
        return services;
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
