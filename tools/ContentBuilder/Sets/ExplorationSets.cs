using ContentBuilder.Records;
using Game.Configuration.Keys;

namespace ContentBuilder.Sets;

/// <summary>Explorers: how far, how fast and what they bring, and the two other jobs they do abroad.</summary>
public static class ExplorationSets
{
    public static void Build(Catalogue catalogue)
    {
        // One unit of distance is a kilometre.
        catalogue.Output.DataSet("ExploringCountriesSettings.json", new
        {
            ExploringDurationPerOneDistance = 0.01,
            ExploringMinimumDuration = 12,
            ExploringRewardPerOneDistance = 0.02,
            ResourcesRewardRange = new { x = 1, y = 3 },
            // Each level is one explorer, and each one who is caught at a theft costs a level: so levels must stay cheap.
            CountResearchersUpgrade = catalogue.Track(
                "spyglass",
                Track.Of(UpgradeKeys.CountResearchers, "Explorers", "One more pair of boots on the road.", 0,
                    new(0, 1, "One curious person."), new(60, 2, "Somebody to talk to."), new(160, 3, "Three opinions about every map."),
                    new(380, 4, "A team."), new(900, 5, "A team with a cook."), new(2600, 6, "A society with its own stamp."))),
            SpeedExploringUpgrade = catalogue.Track(
                "compass",
                Track.Of(UpgradeKeys.SpeedExploring, "Explorer Speed", "Explorers arrive sooner, wherever you send them.", 0,
                    new(0, 1, "On foot."),
                    new(60, 1.2, "By bicycle."),
                    new(150, 1.4, "By bus."),
                    new(350, 1.6, "By train."),
                    new(800, 1.8, "By plane."),
                    new(1700, 2, "By plane, with hand luggage only."),
                    new(8000, 2.5, "By jet. The coffee stays behind."),
                    new(40_000, 3.2, "By rocket. The suitcase takes the train."))),
        });

        catalogue.Output.DataSet("ForeignEconomicMissions.json", new
        {
            // For each explorer. All six bring a quarter of a minute of income after an hour, and one alone is no shortcut early on.
            StealRewardAmount = 2300,
            StealRewardResourcesAmount = 40,
            BusinessRewardAmount = 300,
            BusinessRewardResourcesAmount = 8,

            // For each explorer. Late in the game, with all that makes friends sooner, six of them still have to visit a giant four times.
            PositiveRelationsImpact = 2.5,
            NegativeRelationsImpact = -10,
            RiskToBeingSpotted = 0.3,
            RiskToBeingKilled = 0.2,
            TimeForMission = 300,
        });
    }
}
