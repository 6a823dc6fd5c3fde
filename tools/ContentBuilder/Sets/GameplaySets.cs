using Game.Configuration.Keys;

namespace ContentBuilder.Sets;

/// <summary>Where a game starts from: incomes, first armies and buildings, difficulties.</summary>
public static class GameplaySets
{
    // Power that a computer country starts with, by its base income: from at most 1.5 to at most 5, in steps of a half. The first ones can be
    // taken within ten minutes, the last ones not within an hour. Together they are what the country has: its character
    // says how soldiers, drones and tanks share it.
    private static readonly (int Soldiers, int Drones, int Tanks)[] Powers =
    [
        (450, 300, 330), (720, 610, 600), (1250, 1050, 1030), (2350, 2000, 1950),
        (4350, 3700, 3650), (7900, 6800, 6700), (14_200, 12_500, 12_500), (25_000, 22_000, 22_000),
    ];

    private static readonly (string Key, string Name, string Icon, double Points, int Money, string Description, double Surcharge)[] Difficulties =
    [
        (DifficultyKeys.Easy, "Easy", "dove", 0.6, 2500,
            "The others arm and attack 40% more slowly. Good for a first look at the world.", 0.1),
        (DifficultyKeys.Normal, "Normal", "ages", 1, 1700,
            "The others want the same countries as you. Plan one step ahead and you will get there first.", 0.25),
        (DifficultyKeys.Hard, "Hard", "crown", 1.6, 800,
            "The others arm and attack 60% faster, and you pay more in countries that you win.", 0.5),
    ];

    /// <summary>Colonies are dearer to build up than to arm: an empire should be no richer than a home with many friends.</summary>
    private const int BuildingSurcharge = 16;

    public static void Build(Catalogue catalogue)
    {
        catalogue.Output.DataSet("GameplaySettings.json", new
        {
            StartIncomePerCountry = 1,
            TimeMultiplier = 0.5,
            GameplayArmiesSettings = new
            {
                DefaultPlayerBaseCountryArmy = ArmyKeys.All,
                DefaultPlayerColonazideCountryArmy = ArmyKeys.All.Where(army => army != ArmyKeys.Submarine),
                DefaultAIPlayerBaseCountryArmyPreset = Preset(
                    Army(ArmyKeys.Soldiers), Army(ArmyKeys.Drones), Army(ArmyKeys.Tanks),
                    Army(ArmyKeys.RocketSystem, 1, Between("cruise_missile_unit", 2)),
                    Army(ArmyKeys.AirDefence, 1, Between("interceptor_unit", 3))),
                DefaultAIPlayerColonizedCountryAIArmyPreset = Preset(Army(ArmyKeys.Soldiers), Army(ArmyKeys.Drones), Army(ArmyKeys.Tanks)),
                DefaultMainPlayerBaseCountryArmyPreset = Preset(
                    Army(ArmyKeys.Soldiers, 0, Exactly("militia_unit", 60), Exactly("infantry_unit", 30)),
                    Army(ArmyKeys.Drones, 0, Exactly("scout_drone_unit", 25), Exactly("hunter_drone_unit", 8)),
                    Army(ArmyKeys.Tanks, 0, Exactly("armoured_car_unit", 12), Exactly("light_tank_unit", 4)),
                    Army(ArmyKeys.RocketSystem), Army(ArmyKeys.AirDefence), Army(ArmyKeys.Submarine)),
                DefaultMainPlayerColonizedCountryArmyPreset = Preset(
                    Army(ArmyKeys.Soldiers, 0, Exactly("militia_unit", 20)),
                    Army(ArmyKeys.Drones, 0, Exactly("scout_drone_unit", 8)),
                    Army(ArmyKeys.Tanks, 0, Exactly("armoured_car_unit", 4)),
                    Army(ArmyKeys.RocketSystem), Army(ArmyKeys.AirDefence)),
                ArmyPowerSettings = Powers.Select(power => new
                {
                    SoldiersPower = power.Soldiers,
                    DronesPower = power.Drones,
                    TanksPower = power.Tanks,
                }),
            },
            GameplayBuildingsSettings = new
            {
                DefaultPlayerBaseCountryBuildings = new[]
                {
                    BuildingKeys.Bank, BuildingKeys.TradingCenter, BuildingKeys.ScienceCenter, BuildingKeys.MilitaryBase,
                },
                DefaultPlayerColonizedCountryBuildings = new[] { BuildingKeys.MilitaryBase },
            },
            GameplayDifficultiesSettings = Difficulties.Select(level => new
            {
                level.Key,
                level.Name,
                MultiplierAIActionPointsValue = level.Points,
                level.Description,
                StartMoney = level.Money,
            }),
            DefaultColonizedCountryArmyPriceSettings = new
            {
                DefaultColonizedCountryArmyPriceSettingsList = Difficulties.Select(level => new
                {
                    DifficultyKey = level.Key,
                    BaseCountryArmyUnitBuyPricePercentage = level.Surcharge,
                    BaseCountryArmyUnitUpgradePricePercentage = level.Surcharge,
                    BaseCountryArmyUpgradePricePercentage = level.Surcharge,
                }),
            },
            DefaultColonizedBuildingPrice = new
            {
                DefaultColonizedBuildingPriceList = Difficulties.Select(level => new
                {
                    DifficultyKey = level.Key,
                    BaseBuildingBuyPricePercentage = BuildingSurcharge * level.Surcharge,
                    BaseBuildingUpgradePricePercentage = BuildingSurcharge * level.Surcharge,
                }),
            },
            CountriesIncomeData = catalogue.Countries.Select(country => new { CountryKey = country.Key, BasicIncome = country.BaseIncome }),
        });

        catalogue.Output.Assets("Prices.json", new
        {
            MinModifier = 1,
            MaxModifier = 1.1,
            MultiplierPerBuilding = 0.006,
            MinBuildingCountForIncreasePrice = 6,
            MaxBuildingCountForIncreasePrice = 400,
        });

        foreach (var level in Difficulties)
        {
            catalogue.Picture(level.Key, level.Icon);
            catalogue.Terms.NameAndDescription("DIFFICULTY", level.Key, level.Name, level.Description);
        }
    }

    private static object Preset(params object[] armies) => new { Armies = armies };

    private static object Army(string key, int count = 0, params object[] units) =>
        new { Key = key, ArmyUnits = units, Count = count, IsRandomRangeCount = false, MinCount = 0 };

    private static object Exactly(string unit, int count) => new { Key = unit, Count = count, IsRandomRangeCount = false, MinCount = 0 };

    /// <summary>A number drawn by lot, at most ten.</summary>
    private static object Between(string unit, int least) => new { Key = unit, Count = least, IsRandomRangeCount = true, MinCount = least };
}
