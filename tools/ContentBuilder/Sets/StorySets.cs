using ContentBuilder.Records;
using Game.Configuration.Keys;

namespace ContentBuilder.Sets;

/// <summary>The chapters of the calendar, and the days on which something happens.</summary>
public static class StorySets
{
    private static readonly (string Key, string Icon, int Until, string Name, string Description, string Benefit, string BenefitIcon, string Text, Modifier Modifier)[] Chapters =
    [
        ("new_century_chapter", "sunrise", 2002, "The New Century", "The fireworks are over, the streets are swept, and everybody has plans.",
            "Fresh Start", "party-popper", "Everything costs 5% less.", Modifier.Multiply(-0.05, TagSets.BuyPrice)),
        ("open_world_chapter", "world", 2004, "The Open World", "New cables lie on the sea floor, and suddenly everyone is a neighbour.",
            "Full Harbours", "wooden-pier", "Trade missions pay 10% more.", Modifier.Multiply(0.1, TagSets.TradeReward)),
        ("restless_years_chapter", "uprising", 2006, "Restless Years", "Maps are reprinted twice a year, and still they are wrong.",
            "Sharp Eyes", "spectacles", "All units are 6% stronger.", Modifier.Multiply(0.06, TagSets.ArmyAttack)),
        ("great_builders_chapter", "crane", 2009, "The Great Builders", "Nobody can sleep for the cranes, and nobody minds.",
            "Concrete Season", "brick-pile", "Factories bring 8% more money.", Modifier.Multiply(0.08, TagSets.ProductionCapacity)),
        ("voices_chapter", "radio-tower", 2012, "The Age of Voices", "Whoever has something to say now says it to the whole world at once.",
            "Everybody Listens", "human-ear", "Your faith wins followers 12% faster.", Modifier.Multiply(0.12, TagSets.ReligionSpeed)),
        ("thin_air_chapter", "summits", 2016, "Thin Air", "The strong have grown large, and the small ones study the map before breakfast.",
            "Deep Pockets", "swap-bag", "+8% to your whole income.", Modifier.Multiply(0.08, TagSets.TotalIncome)),
        ("machines_chapter", "robot-helmet", 2021, "The Thinking Machines", "The first one asked a question. The second one answered it.",
            "Tireless Helpers", "robot-antennas", "Factories bring 12% more money.", Modifier.Multiply(0.12, TagSets.ProductionCapacity)),
        ("last_borders_chapter", "barbed-wire", 2027, "The Last Borders", "The guards on both sides share their lunch. Nobody remembers who drew the line.",
            "Old Soldiers", "medal", "Armies have room for 15% more units.", Modifier.Multiply(0.15, TagSets.ArmyCapacity)),
        ("one_table_chapter", "round-table", 2040, "One Table", "Whatever is decided is decided at one table, and one of the chairs is yours.",
            "Common Purse", "shiny-purse", "+15% to your whole income.", Modifier.Multiply(0.15, TagSets.TotalIncome)),
        ("after_history_chapter", "sunset", 2100, "After History", "The schoolbooks end here. What follows is yours.",
            "Long Evenings", "campfire", "+20% to your whole income.", Modifier.Multiply(0.2, TagSets.TotalIncome)),
    ];

    // Bad days take something at once, good days bring something. Money and goods always go the same way.
    private static readonly (string Key, string Icon, int Month, int Money, string? Resource, int Amount, string Name, string Description)[] Days =
    [
        ("forgotten_warehouse_day", "cobweb", 4, 250, ResourceKeys.Steel, 12, "The Forgotten Warehouse", "Behind a wall that nobody had painted for years stands a warehouse that nobody had counted for years."),
        ("broken_dam_day", "dam", 8, -180, null, 0, "The Cracked Dam", "The engineer said 'a hair'. The crack has become a braid, and repairs can't wait."),
        ("record_harvest_day", "cornucopia", 12, 350, ResourceKeys.Food, 25, "The Record Harvest", "The potatoes are as big as heads. There is a photograph with a head for comparison."),
        ("great_blackout_day", "unplugged", 16, -300, ResourceKeys.Copper, -8, "The Great Blackout", "For one night everybody saw the stars. Then came the bill."),
        ("world_fair_day", "carousel", 20, 600, null, 0, "The World Fair", "Nine million visitors, and each of them bought a balloon."),
        ("old_bomb_day", "unlit-bomb", 24, -450, null, 0, "The Bomb under the Station", "It lay there for sixty years. The trains stand still until somebody brave and expensive has been there."),
        ("sunken_galleon_day", "sinking-ship", 28, 900, ResourceKeys.Gold, 10, "The Sunken Galleon", "A fisherman caught a chandelier. Then he marked the place."),
        ("locked_strait_day", "buoy", 32, -700, ResourceKeys.Oil, -12, "The Blocked Strait", "One ship turned sideways, and four hundred are queuing behind it."),
        ("unexpected_heir_day", "tied-scroll", 36, 1300, null, 0, "The Unexpected Heir", "A stranger has left everything to 'the country with the friendliest customs officers'."),
        ("ash_cloud_day", "smoking-volcano", 40, -1000, null, 0, "The Ash Cloud", "No aeroplane has flown for a week. The birds look smug."),
        ("breakthrough_day", "brain", 44, 1900, ResourceKeys.AICore, 4, "The Breakthrough", "Two students have solved it on a napkin. The napkin is now under guard."),
        ("cyber_theft_day", "robber-mask", 48, -1600, ResourceKeys.AICore, -2, "The Invisible Thief", "Nothing is missing, say the cameras. Everything is missing, says the bank."),
    ];

    public static void Build(Catalogue catalogue)
    {
        BuildChapters(catalogue);
        BuildDays(catalogue);
    }

    private static void BuildChapters(Catalogue catalogue)
    {
        var from = 2000;
        var chapters = new List<object>();

        foreach (var chapter in Chapters)
        {
            var stem = chapter.Key[..^"_chapter".Length];
            var benefit = stem + "_benefit";

            chapters.Add(new
            {
                chapter.Key,
                Benefit = new
                {
                    Key = benefit,
                    Name = chapter.Benefit,
                    Description = chapter.Text,
                    // One effect for each year: a longer one would be given again at every new year, on top of itself.
                    Effects = Enumerable.Range(from, chapter.Until - from).Select(year => new TimedModifiersEffect(
                        $"{stem}_{year}_effect", "", "", [chapter.Modifier], new DateTime(year, 1, 1), new DateTime(year + 1, 1, 1))),
                },
                StartTime = new DateTime(from, 1, 1),
                EndTime = new DateTime(chapter.Until, 1, 1),
            });

            catalogue.Picture(chapter.Key, chapter.Icon);
            catalogue.Picture(benefit, chapter.BenefitIcon);
            catalogue.Terms.NameAndDescription("STORYLINE", chapter.Key, chapter.Name, chapter.Description);
            catalogue.Terms.NameAndDescription("BENEFITS", benefit, chapter.Benefit, chapter.Text);
            from = chapter.Until;
        }

        catalogue.Output.DataSet("StorylineConfig.json", new { Chapters = chapters });
    }

    private static void BuildDays(Catalogue catalogue)
    {
        catalogue.Output.DataSet("TimedEvents.json", new
        {
            EnableCycling = true,
            DefaultCycleDays = 150,
            TimedEvents = Days.Select((day, i) => new
            {
                day.Key,
                TriggerDate = new DateTime(2000, 1, 1).AddMonths(day.Month).AddDays(3 + i * 11 % 25),
                Income = new { MoneyEffect = day.Money, ResourceKey = day.Resource ?? "", ResourceEffect = day.Amount },
            }),
        });

        foreach (var day in Days)
        {
            catalogue.Picture(day.Key, day.Icon);
            catalogue.Terms.NameAndDescription("TIMEDEVENTS", day.Key, day.Name, day.Description);
        }
    }
}
