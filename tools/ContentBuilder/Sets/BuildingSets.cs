using ContentBuilder.Records;
using Game.Configuration.Keys;

namespace ContentBuilder.Sets;

/// <summary>The four public buildings of a country and its six industries.</summary>
public static class BuildingSets
{
    private const int IndustryLevels = 20;

    // Dearer industries earn more for every coin, but the first ones pay back sooner.
    private static readonly (string Name, string Icon, double Price, double Income, string Description)[] Industries =
    [
        ("Workshop", "anvil", 30, 0.4, "Small, loud and paid for in no time."),
        ("Mill", "water-mill", 65, 0.7, "Turns slowly and never stops."),
        ("Plant", "refinery", 150, 1.2, "The first one with a canteen."),
        ("Works", "furnace", 320, 2.1, "A whole quarter lives by its whistle."),
        ("Combine", "mechanical-arm", 750, 3.6, "Raw material in front, freight trains behind."),
        ("Industrial Park", "power-generator", 1600, 6.2, "Seen from the air, it has the shape of money."),
    ];

    public static void Build(Catalogue catalogue)
    {
        BuildPublicBuildings(catalogue);
        BuildIndustries(catalogue);

        // One country is enough: all others have the general limit.
        catalogue.Output.DataSet("UpgradeBuildingsLimit.json", new
        {
            DefaultUpgradeLimit = IndustryLevels,
            BuildingsLimitDatas = new[]
            {
                new
                {
                    CountryKey = catalogue.Countries[0].Key,
                    Limits = BuildingKeys.Industries.Select(key => new { BuildingKey = key, MaxLevelCapacity = IndustryLevels, MaxLevelSpeed = IndustryLevels }),
                },
            },
        });
    }

    private static void BuildPublicBuildings(Catalogue catalogue)
    {
        object[] buildings =
        [
            Building(catalogue, BuildingKeys.Bank, "bank", "National Bank", "Lends money to people who promise to bring more back.",
                [
                    Level(0, 0, 0, "A counter, a safe and a man with a stamp.",
                        new Effect(EffectKeys.OpenBank, "Open bank", "You can take loans.")),
                    .. Levels("bank", "this country earns", Local, TagSets.Income,
                        (900, 0.12, "A second counter"), (2500, 0.16, "Marble floor"), (7000, 0.2, "Its own tower"), (18_000, 0.28, "A vault below the vault"),
                        (45_000, 0.36, "The clock in the hall is always right"), (110_000, 0.5, "Other banks keep their money here"),
                        (200_000, 0.55, "The director has a director"), (330_000, 0.6, "Coins are weighed, not counted"),
                        (520_000, 0.65, "The queue has its own café"), (800_000, 0.7, "Nobody remembers who owns it"),
                        (1_200_000, 0.75, "Countries keep their savings here"), (1_800_000, 0.8, "There is no other money"),
                        (2_700_000, 0.85, "Money asks the bank for advice"), (4_000_000, 0.95, "The counters are counted once a year"),
                        (6_000_000, 1.05, "The vault has a weather of its own"), (9_000_000, 1.2, "Zeros are stored next door"),
                        (13_500_000, 1.35, "The carpet is insured"), (20_000_000, 1.5, "The revolving door pays interest"),
                        (30_000_000, 1.7, "A lift that only goes up"), (45_000_000, 1.9, "The piggy bank has a stable"),
                        (68_000_000, 2.1, "Pens without a chain"), (100_000_000, 2.4, "The plants in the hall grow by themselves, and so does the rest"),
                        (150_000_000, 2.7, "Change is given in houses"), (230_000_000, 3, "The last coin has been found")),
                ]),
            Building(catalogue, BuildingKeys.TradingCenter, "trade", "Trading Centre", "Where ships get their orders and captains get their coffee.",
                [
                    Level(0, 0, 0, "A map on the wall and a telephone.",
                        new Effect(EffectKeys.OpenTrade, "Open trade", "You can send trade missions.")),
                    .. Levels("trading_center", "trade missions pay", General, TagSets.TradeReward,
                        (370, 0.05, "An exchange"), (1500, 0.07, "Warehouses"), (5000, 0.1, "A free port"), (15_000, 0.13, "A second pier"),
                        (35_000, 0.17, "Cranes as far as one can see"), (80_000, 0.22, "The customs officer waves"), (180_000, 0.3, "Its own time zone"),
                        (400_000, 0.4, "The harbour has a harbour"), (900_000, 0.55, "Even the gulls have timetables"), (1_700_000, 0.6, "All sea routes begin here"),
                        (3_000_000, 0.7, "And all of them end here"), (4_800_000, 0.85, "The tide asks for permission"), (7_500_000, 1, "Whales keep to the right"),
                        (12_000_000, 1.2, "The horizon has been moved to make room"), (19_000_000, 1.45, "Parrots are fluent in customs law"),
                        (30_000_000, 1.75, "The anchor has its own address"), (48_000_000, 2.1, "Every wave is on time")),
                ]),
            Building(catalogue, BuildingKeys.ScienceCenter, "microscope", "Science Centre", "The lights are on all night, and somebody is always right.",
                [
                    .. Levels("science_center", "factories here bring", Local, TagSets.ProductionCapacity,
                        (1000, 0.08, "A laboratory"), (4000, 0.08, "A library"), (16_000, 0.14, "A prize on the wall"), (60_000, 0.12, "A machine that goes ping"),
                        (180_000, 0.14, "A second machine that answers"), (400_000, 0.16, "The blackboard has a cellar"), (750_000, 0.18, "Somebody has found the light switch"),
                        (1_300_000, 0.2, "Tea is served at absolute zero"), (2_100_000, 0.22, "The apple falls upwards"), (3_400_000, 0.25, "Tomorrow's newspaper lies in the hall"),
                        (5_500_000, 0.28, "Every question has its own room"), (9_000_000, 0.32, "The answers have a floor of their own"),
                        (15_000_000, 0.36, "The cat is in, and it is out"), (25_000_000, 0.4, "A chair for people who have sat on all others"),
                        (42_000_000, 0.45, "Nobody is right any more, but everybody is sure")),
                ]),
            Building(catalogue, BuildingKeys.MilitaryBase, "barracks", "Military Base", "Rows of beds, rows of boots, and a cook whom everybody fears.",
                [
                    Level(1, 330, 0, "New beds: armies here have room for 8% more units.", Local("military_base_1_effect", 0.08, TagSets.ArmyCapacity)),
                    Level(2, 2500, 0, "A shooting range: units here are 5% stronger.", Local("military_base_2_effect", 0.05, TagSets.ArmyAttack)),
                    Level(3, 5800, 0, "A command bunker: units here are another 8% stronger.", Local("military_base_3_effect", 0.08, TagSets.ArmyDefence)),
                ]),
        ];

        catalogue.Output.DataSet("Buildings.json", new { Buildings = buildings });
    }

    private static object Building(Catalogue catalogue, string key, string icon, string name, string description, object[] levels)
    {
        catalogue.Picture(key, icon);
        return new { Key = key, Name = name, Description = description, UpgradeLevels = levels, Tags = Array.Empty<string>() };
    }

    private static object Level(int level, double price, double influence, string description, params object[] effects) => new
    {
        Level = level,
        UpgradePrice = price,
        MoneyIncome = 0,
        InfluencePower = influence,
        Effects = effects,
        Description = description,
    };

    /// <summary>The levels from the first one on, each with so much more of the same.</summary>
    private static IEnumerable<object> Levels(
        string building, string what, Func<string, double, IReadOnlyList<string>, ModifiersEffect> effect, IReadOnlyList<string> tags,
        params (double Price, double Share, string Sight)[] levels) => levels.Select((level, i) => Level(
            i + 1, level.Price, i + 1, $"{level.Sight}: {what} {(i == 0 ? "" : "another ")}{level.Share * 100:0}% more.", effect($"{building}_{i + 1}_effect", level.Share, tags)));

    private static ModifiersEffect Local(string key, double share, IReadOnlyList<string> tags) =>
        new(key, "", "", IsLocal: true, [Modifier.Multiply(share, tags)]);

    private static ModifiersEffect General(string key, double share, IReadOnlyList<string> tags) =>
        new(key, "", "", IsLocal: false, [Modifier.Multiply(share, tags)]);

    private static void BuildIndustries(Catalogue catalogue)
    {
        const double Cycle = 10;

        var buildings = Industries.Select((industry, i) =>
        {
            var key = BuildingKeys.Industries[i];
            catalogue.Picture(key, industry.Icon);
            catalogue.Terms.Add("PRODUCTION", key + "_name", industry.Name);
            catalogue.Terms.Add(key + "_description", industry.Description);

            return new
            {
                Key = key,
                industry.Name,
                BuildPrice = industry.Price,
                industry.Description,
                IncomePerSecondUpgrade = catalogue.Track("profit", Track.Of(UpgradeKeys.ProductionIncome, "Income", "Money per second.", 0,
                    Steps(industry.Price, level => Math.Round(industry.Income * CapacityAt(level), 2)))),
                CapacityIncomeUpgrade = catalogue.Track("stockpiles", Track.Of(UpgradeKeys.ProductionCapacity, "Capacity", "More money each time the factory has finished a batch.", 0,
                    Steps(industry.Price, level => Math.Round(Cycle * industry.Income * CapacityAt(level), 1)))),
                SpeedIncomeUpgrade = catalogue.Track("speedometer", Track.Of(UpgradeKeys.ProductionSpeed, "Speed", "Batches are finished sooner, and so the money comes sooner.", 0,
                    Steps(industry.Price, SpeedAt))),
                Tir = i + 1,
                ConditionsForUnlocking = new { Conditions = Array.Empty<object>() },
            };
        });

        catalogue.Output.DataSet(
            "ProductionsBuildings.json", new { DefaultDurationToGetIncomeCapacity = Cycle, Buildings = buildings.ToList() });
    }

    /// <summary>The last levels bring most: a rich home has to find something worth its money, too.</summary>
    private static double CapacityAt(int level) => level <= 12 ? 1 + 0.3 * level + 0.03 * level * level : CapacityAt(12) * Math.Pow(1.18, level - 12);

    private static double PriceAt(double buildPrice, int level) => level <= 12
        ? Math.Round(buildPrice / 2 * Math.Pow(1.75, level - 1))
        : Math.Round(PriceAt(buildPrice, level - 1) * (1.6 + 0.06 * (level - 13)));

    /// <summary>Cycles are rounded to tenths of a second: the last levels have to bring enough that the player gets something for his money.</summary>
    private static double SpeedAt(int level) => level <= 12
        ? Math.Round(1 + 0.15 * level + 0.003 * level * level, 2)
        : Math.Round(SpeedAt(12) * Math.Pow(1.1, level - 12), 2);

    /// <summary>
    /// The first step costs half of the building, and each further one three quarters more than the one before it. The last ones begin cheaper and
    /// grow dearer faster, so that there is always one within reach.
    /// </summary>
    private static Step[] Steps(double buildPrice, Func<int, double> value) =>
        [.. Enumerable.Range(0, IndustryLevels + 1).Select(level => new Step(level == 0 ? 0 : PriceAt(buildPrice, level), value(level), ""))];
}
