using ContentBuilder.Records;
using Game.Configuration.Keys;

namespace ContentBuilder.Sets;

/// <summary>What surrounds a war: military progress, hospitals, loot, the last resort and what lies at the bottom of the sea.</summary>
public static class WarSets
{
    private const int MilitaryLevels = 6;

    public static void Build(Catalogue catalogue)
    {
        catalogue.Output.DataSet("Military.json", new
        {
            Info = new
            {
                MilitaryUpgrade = catalogue.Track(
                    "rank-3",
                    Track.Of(UpgradeKeys.Military, "Military", "Opens new kinds of units in all your countries.", 1,
                        new(200, 1, "+Marines and Dive Drones"),
                        new(1000, 2, "+Paratroopers and Battle Tanks"),
                        new(3500, 3, "+Strike Wings"),
                        new(10_000, 4, "+Rangers and Heavy Tanks"),
                        new(26_000, 5, "+Swarm Carriers"),
                        new(65_000, 6, "+Exo Guard and Siege Tanks"))),
                LogisticsUpgrade = catalogue.Track(
                    "truck",
                    Track.Of(UpgradeKeys.MilitaryLogistics, "Logistics", "The right boots in the right place.", 1,
                        new(40, 1), new(93, 2), new(210, 3),
                        new(430, 4), new(930, 5))),
            },
        });

        for (var level = 1; level <= MilitaryLevels; level++)
            catalogue.Terms.Add($"military_level_{level}_condition", $"Needs military level {level}");

        BuildHospitals(catalogue);
        BuildLoot(catalogue);
    }

    private static void BuildHospitals(Catalogue catalogue)
    {
        (string Army, string Name, string Icon, double Seconds, int Units, int Places, double Chance, string Description)[] hospitals =
        [
            (ArmyKeys.Soldiers, "Field Hospital", "first-aid-kit", 20, 4, 300, 15, "Beds, soup and a strict head nurse."),
            (ArmyKeys.Drones, "Repair Bench", "soldering-iron", 15, 3, 150, 15, "Three broken ones make two new ones."),
            (ArmyKeys.Tanks, "Recovery Yard", "tow-truck", 30, 1, 100, 15, "They tow in wrecks and drive out tanks."),
        ];

        catalogue.Output.DataSet("Medicine.json", new
        {
            ArmiesMedicineSettings = hospitals.Select(hospital =>
            {
                var key = ArmyKeys.Hospital(hospital.Army);
                catalogue.Picture(key, hospital.Icon);
                catalogue.Terms.Add("ARMY", key, hospital.Name);

                return new
                {
                    Key = key,
                    hospital.Name,
                    TargetArmyKey = hospital.Army,
                    hospital.Description,
                    DurationHealUnits = hospital.Seconds,
                    CountHealUnits = hospital.Units,
                    Capacity = hospital.Places,
                    ChanceSurviveArmyUnit = hospital.Chance,
                };
            }),
        });
    }

    private static void BuildLoot(Catalogue catalogue)
    {
        catalogue.Output.DataSet("WarLootSettings.json", new
        {
            // Units. Loot grows with the losses, so that a hard war is worth its price: goods for science and trade.
            MinLosses = 20,
            LossStep = 60,
            CommonMultiplier = 6,
            RareMultiplier = 3,
            EpicMultiplier = 1,
            AdditionalLossStepMultiplier = 0.1,
            MaxResourceLoot = 50,
            LoseDivider = 2,
        });

        catalogue.Output.DataSet("NuclearSettings.json", new
        {
            // So late in the game, armies have a power of hundreds of thousands.
            NuclearPower = 400_000,
            CooldownSeconds = 900,
            NuclearMoneyCost = 100_000,
            ResourcesPrice = new[]
            {
                new { ResourceKey = ResourceKeys.AICore, ResourceCount = 10 },
                new { ResourceKey = ResourceKeys.Uranium, ResourceCount = 20 },
            },
        });

        catalogue.Output.DataSet("SubmarineLoot.json", new
        {
            // Few, so that each one is an event. The first comes with a lesson in minute 4: more money would pay for a continent. So late
            // in the game it is the goods that count, enough for a step of science, and now and then a great find.
            MaxLootObjectsCount = 2,
            LootObjectsSpawnIntervalSeconds = 300,
            MaxResourcesAmount = 60,
            MinResourcesAmount = 20,
            MaxMoneyAmount = 1700,
            MinMoneyAmount = 300,
            MinMoneyModifier = 1,
            MaxMoneyModifier = 6,
        });
    }
}
