using ContentBuilder.Records;
using Game.Configuration.Keys;

namespace ContentBuilder.Sets;

/// <summary>The skill tree: what can be learned for strategic resources, and in which order.</summary>
public static class SkillTreeSets
{
    private static readonly Element[] Elements =
    [
        // Industry
        new("better_tools_element", "claw-hammer", "Better Tools", "Factories bring 1 $ more with every batch.", 5, 0, 0, [],
            Modifier.Add(1, TagSets.ProductionCapacity), (ResourceKeys.Steel, 10), (ResourceKeys.Food, 8)),
        new("deeper_cellars_element", "cellar-barrels", "Deeper Cellars", "Room for 15 more of every resource.", 4, 1, 0, ["better_tools_element"],
            Modifier.Add(15, TagSets.ResourceStorage), (ResourceKeys.Steel, 15), (ResourceKeys.Plastic, 12)),
        new("robot_arms_element", "robot-grab", "Robot Arms", "Factories run 3% faster.", 3, 2, 0, ["deeper_cellars_element"],
            Modifier.Add(0.015, TagSets.ProductionSpeed), (ResourceKeys.Aluminum, 12), (ResourceKeys.Lithium, 8)),
        new("tax_office_element", "abacus", "Honest Tax Office", "Every country that you hold earns 0.1 $ more per second.", 5, 3, 0, ["robot_arms_element"],
            Modifier.Add(0.1, TagSets.Income), (ResourceKeys.Gold, 10), (ResourceKeys.AICore, 3)),

        // Trade
        new("lighthouse_element", "lighthouse", "Lighthouses", "Trade missions pay 6 $ more.", 5, 0, 1, [],
            Modifier.Add(6, TagSets.TradeReward), (ResourceKeys.Copper, 10), (ResourceKeys.Oil, 6)),
        new("steel_hulls_element", "ship-bow", "Steel Hulls", "Ships carry goods worth 8 $ more.", 4, 1, 1, ["lighthouse_element"],
            Modifier.Add(8, TagSets.TradeShipCapacity), (ResourceKeys.Steel, 20), (ResourceKeys.Oil, 12)),
        new("trade_winds_element", "windsock", "Trade Winds", "Trade missions take 3 seconds less.", 4, 2, 1, ["steel_hulls_element"],
            Modifier.Add(-3, TagSets.TradeDuration), (ResourceKeys.Gas, 12), (ResourceKeys.Aluminum, 10)),
        new("merchant_navy_element", "ship-wheel", "Merchant Navy", "One more trade fleet.", 2, 3, 1, ["trade_winds_element"],
            Modifier.Add(1, TagSets.TradeFleets), (ResourceKeys.Titanium, 10), (ResourceKeys.Gold, 15)),

        // Army
        new("obstacle_course_element", "hole-ladder", "Obstacle Course", "Every unit is 2% stronger.", 5, 0, 2, [],
            Modifier.Multiply(0.02, TagSets.ArmyPower), (ResourceKeys.Food, 15), (ResourceKeys.Copper, 6)),
        new("new_camps_element", "forest-camp", "New Camps", "Every army has room for 25 more units.", 5, 1, 2, ["obstacle_course_element"],
            Modifier.Add(25, TagSets.ArmyCapacity), (ResourceKeys.Steel, 15), (ResourceKeys.Food, 20)),
        new("flying_doctors_element", "ambulance", "Flying Doctors", "Of every hundred wounded units, 2 more survive.", 5, 2, 2, ["new_camps_element"],
            Modifier.Add(2, TagSets.ArmyMedicine), (ResourceKeys.Plastic, 18), (ResourceKeys.Gas, 10)),
        new("far_sight_element", "telescope", "Far Sight", "Units on the map strike 100 km farther.", 4, 3, 2, ["flying_doctors_element"],
            Modifier.Add(1, TagSets.ArmyAttackRadius), (ResourceKeys.Uranium, 5), (ResourceKeys.AICore, 4)),

        // Faith and friends
        new("choirs_element", "lyre", "Choirs", "Each temple wins 15 followers more per second.", 5, 0, 3, [],
            Modifier.Add(15, TagSets.ReligionSpeed), (ResourceKeys.Food, 12), (ResourceKeys.Plastic, 6)),
        new("exchange_students_element", "graduate-cap", "Exchange Students", "Other countries warm to you a little more each time.", 4, 1, 3, ["choirs_element"],
            Modifier.Add(0.5, TagSets.RelationPoints), (ResourceKeys.Copper, 14), (ResourceKeys.Food, 18)),
        new("good_boots_element", "boots", "Good Boots", "Researchers travel 8% faster.", 4, 2, 3, ["exchange_students_element"],
            Modifier.Add(0.08, TagSets.ExplorationSpeed), (ResourceKeys.Plastic, 20), (ResourceKeys.Lithium, 6)),
        new("underground_press_element", "newspaper", "Underground Press", "Revolts that you start succeed 3% more often.", 4, 3, 3, ["good_boots_element"],
            Modifier.Add(0.03, TagSets.RevoltChance), (ResourceKeys.Titanium, 8), (ResourceKeys.AICore, 3)),
    ];

    public static void Build(Catalogue catalogue)
    {
        catalogue.Output.DataSet("SkillTreeData.json", new
        {
            Skills = Elements.Select(element => new
            {
                element.Key,
                LevelsCount = element.Levels,
                ModificatorLevels = new[] { element.Modifier },
                ResourcesLevels = element.Price.Select(price => new
                {
                    ResourceKey = price.Resource,
                    RequiredResourceCount = Enumerable.Range(0, element.Levels).Select(level => (int)Math.Round(price.First * Math.Pow(1.45, level))),
                }),
            }),
        });

        catalogue.Output.Assets(
            "SkillTreeLayout.json", new { Nodes = Elements.Select(element => new { element.Key, element.Column, element.Row, element.Parents }) });

        foreach (var element in Elements)
        {
            catalogue.Picture(element.Key, element.Icon);
            catalogue.Terms.NameAndDescription("SKILLS", element.Key, element.Name, element.Description);
        }

        catalogue.Terms.Add("BUY_PARENT_SKILL_TOOLTIP", "Learn the skill before this one first.");
    }

    /// <param name="Price">What the first level costs; each further one costs nearly half as much again.</param>
    private sealed record Element(
        string Key, string Icon, string Name, string Description, int Levels, int Column, int Row, string[] Parents, Modifier Modifier,
        params (string Resource, int First)[] Price);
}
