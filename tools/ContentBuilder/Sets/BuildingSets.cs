using ContentBuilder.Records;
using Game.Configuration.Keys;

namespace ContentBuilder.Sets;

/// <summary>The four public buildings of a country and its six industries.</summary>
public static class BuildingSets
{
    private const int IndustryLevels = 5;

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
                    Level(1, 900, 1, "A second counter: this country earns 5% more.", Local("bank_1_effect", 0.05, TagSets.Income)),
                    Level(2, 2200, 2, "Marble floor: this country earns another 5% more.", Local("bank_2_effect", 0.05, TagSets.Income)),
                    Level(3, 5000, 3, "Its own tower: this country earns another 10% more.", Local("bank_3_effect", 0.1, TagSets.Income)),
                ]),
            Building(catalogue, BuildingKeys.TradingCenter, "trade", "Trading Centre", "Where ships get their orders and captains get their coffee.",
                [
                    Level(0, 0, 0, "A map on the wall and a telephone.",
                        new Effect(EffectKeys.OpenTrade, "Open trade", "You can send trade missions.")),
                    Level(1, 370, 1, "An exchange: trade missions pay 4% more.", General("trading_center_1_effect", 0.04, TagSets.TradeReward)),
                    Level(2, 2600, 2, "Warehouses: trade missions pay another 4% more.", General("trading_center_2_effect", 0.04, TagSets.TradeReward)),
                    Level(3, 6000, 3, "A free port: trade missions pay another 7% more.", General("trading_center_3_effect", 0.07, TagSets.TradeReward)),
                ]),
            Building(catalogue, BuildingKeys.ScienceCenter, "microscope", "Science Centre", "The lights are on all night, and somebody is always right.",
                [
                    Level(1, 1000, 1, "A laboratory: factories here bring 8% more.", Local("science_center_1_effect", 0.08, TagSets.ProductionCapacity)),
                    Level(2, 2500, 2, "A library: factories here bring another 8% more.", Local("science_center_2_effect", 0.08, TagSets.ProductionCapacity)),
                    Level(3, 5800, 3, "A prize on the wall: factories here bring another 14% more.", Local("science_center_3_effect", 0.14, TagSets.ProductionCapacity)),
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
                    Steps(industry.Price, 0.5, level => Math.Round(industry.Income * (1 + 0.3 * level), 2)))),
                CapacityIncomeUpgrade = catalogue.Track("stockpiles", Track.Of(UpgradeKeys.ProductionCapacity, "Capacity", "More money each time the factory has finished a batch.", 0,
                    Steps(industry.Price, 0.55, level => Math.Round(Cycle * industry.Income * (1 + 0.3 * level), 1)))),
                SpeedIncomeUpgrade = catalogue.Track("speedometer", Track.Of(UpgradeKeys.ProductionSpeed, "Speed", "Batches are finished sooner, and so the money comes sooner.", 0,
                    Steps(industry.Price, 0.5, level => Math.Round(1 + 0.15 * level, 2)))),
                Tir = i + 1,
                ConditionsForUnlocking = new { Conditions = Array.Empty<object>() },
            };
        });

        catalogue.Output.DataSet(
            "ProductionsBuildings.json", new { DefaultDurationToGetIncomeCapacity = Cycle, Buildings = buildings.ToList() });
    }

    /// <summary>The first step costs a share of the building, and each further one nearly half as much again.</summary>
    private static Step[] Steps(double buildPrice, double share, Func<int, double> value) =>
        [.. Enumerable.Range(0, IndustryLevels + 1).Select(level =>
            new Step(level == 0 ? 0 : Math.Round(buildPrice * share * Math.Pow(1.45, level - 1)), value(level), ""))];
}
