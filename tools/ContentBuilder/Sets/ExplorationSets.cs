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
            ExploringDurationPerOneDistance = 0.018,
            ExploringMinimumDuration = 12,
            ExploringRewardPerOneDistance = 0.035,
            ResourcesRewardRange = new { x = 1, y = 3 },
            // Each level is one explorer, and each one who is caught at a theft costs a level: so none of them may be dear.
            CountResearchersUpgrade = catalogue.Track("spyglass", Track.Of(UpgradeKeys.CountResearchers, "Explorers", "One more pair of boots on the road.", 0,
                new(0, 1, "One curious person."), new(90, 2, "Somebody to talk to."), new(250, 3, "Three opinions about every map."),
                new(600, 4, "A team."), new(1200, 5, "A team with a cook."), new(2200, 6, "A society with its own stamp."),
                new(3800, 7, "A society with two stamps."), new(6000, 8, "Wherever you arrive, one of them is there already."),
                new(9000, 9, "They have begun to explore each other."), new(13_000, 10, "Maps are printed every morning."))),
            SpeedExploringUpgrade = catalogue.Track("compass", Track.Of(UpgradeKeys.SpeedExploring, "Explorer Speed", "Explorers arrive sooner, wherever you send them.", 0,
                new(0, 1, "On foot."), new(70, 1.25, "By bicycle."), new(160, 1.5, "By bus."), new(340, 1.8, "By train."), new(720, 2.2, "By plane."),
                new(1500, 2.7, "By plane, with hand luggage only."),
                new(8000, 2.9, "The pilot knows them by name."), new(30_000, 3.2, "Breakfast here, dinner there."),
                new(100_000, 3.5, "The luggage arrives, too."), new(300_000, 3.8, "They wave to themselves on the way back."),
                new(900_000, 4.2, "The jet lag arrives a day later."), new(2_700_000, 4.6, "Postcards can't keep up."),
                new(8_000_000, 5.2, "They are back before the taxi has left."), new(24_000_000, 5.8, "The taxi has stopped coming."),
                new(72_000_000, 6.5, "Supper is still warm."))),
        });

        catalogue.Output.DataSet("ForeignEconomicMissions.json", new
        {
            StealRewardAmount = 800,
            StealRewardResourcesAmount = 12,
            BusinessRewardAmount = 300,
            BusinessRewardResourcesAmount = 8,
            PositiveRelationsImpact = 5,
            NegativeRelationsImpact = -10,
            RiskToBeingSpotted = 0.3,
            RiskToBeingKilled = 0.2,
            TimeForMission = 300,
        });
    }
}
