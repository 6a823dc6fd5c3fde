using Game.Configuration.Keys;

namespace ContentBuilder.Sets;

/// <summary>Where a game starts from: incomes, first armies and buildings, difficulties.</summary>
public static class GameplaySets
{
    // Power that a computer country starts with, by its base income: from at most 1.5 to at most 5, in steps of a half. No country is in
    // the first row: it is for the colonies of computers, which stand two or three rows above their owner. It is stronger than the next
    // two, so that a colony which was lost costs more than its defence. The second row can be taken within the first minutes, and makes
    // the first attacks on the player. All others are strong from the start, so that the price of a war can be saved for. The last three
    // are within reach of a rich player: if only friendship could win them, money would mean nothing in the third hour.
    private static readonly (int Soldiers, int Drones, int Tanks)[] Powers =
    [
        (1400, 1100, 1300), (85, 52, 62), (600, 500, 570), (2200, 1900, 2100),
        (15_000, 12_500, 15_000), (20_000, 17_000, 22_000), (24_000, 20_000, 27_000), (30_000, 25_000, 35_000),
    ];

    private static readonly (
        string Key,
        string Name,
        string Icon,
        double Points,
        int Money,
        string Description,
        double Soldiers,
        double Levels)[] Difficulties =
    [
        (DifficultyKeys.Easy, "Easy", "dove", 0.35, 2500,
            "The others arm and attack three times as slowly. Good for a first look at the world.", -0.7, 0.01),
        (DifficultyKeys.Normal, "Normal", "ages", 1, 1300,
            "The others want the same countries as you. Plan one step ahead and you will get there first.", -0.75, 5),
        (DifficultyKeys.Hard, "Hard", "crown", 1.5, 600,
            "The others arm and attack faster, and factories cost far more in countries that you win.", -0.5, 14),
    ];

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
                    Army(ArmyKeys.Soldiers, 0, Exactly("militia_unit", 2), Exactly("infantry_unit", 14)),
                    Army(ArmyKeys.Drones, 0, Exactly("scout_drone_unit", 2), Exactly("hunter_drone_unit", 5)),
                    Army(ArmyKeys.Tanks, 0, Exactly("armoured_car_unit", 1), Exactly("light_tank_unit", 2)),
                    Army(ArmyKeys.RocketSystem), Army(ArmyKeys.AirDefence), Army(ArmyKeys.Submarine)),
                DefaultMainPlayerColonizedCountryArmyPreset = Preset(
                    Army(ArmyKeys.Soldiers, 0, Exactly("infantry_unit", 12)),
                    Army(ArmyKeys.Drones, 0, Exactly("hunter_drone_unit", 5)),
                    Army(ArmyKeys.Tanks, 0, Exactly("light_tank_unit", 3)),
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
                    BaseCountryArmyUnitBuyPricePercentage = level.Soldiers,
                    BaseCountryArmyUnitUpgradePricePercentage = level.Levels,
                    BaseCountryArmyUpgradePricePercentage = level.Levels,
                }),
            },
            DefaultColonizedBuildingPrice = new
            {
                DefaultColonizedBuildingPriceList = Difficulties.Select(level => new
                {
                    DifficultyKey = level.Key,
                    BaseBuildingBuyPricePercentage = level.Levels,
                    BaseBuildingUpgradePricePercentage = level.Levels,
                }),
            },
            CountriesIncomeData = catalogue.Countries.Select(country => new { CountryKey = country.Key, BasicIncome = country.BaseIncome }),
        });

        catalogue.Output.Assets("Prices.json", new
        {
            MinModifier = 1,
            MaxModifier = 2,
            MultiplierPerBuilding = 0.05,
            MinBuildingCountForIncreasePrice = 6,
            MaxBuildingCountForIncreasePrice = 512,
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
