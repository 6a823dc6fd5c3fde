using System.Text.Json.Serialization;
using ContentBuilder.Records;
using Game.Configuration.Keys;

namespace ContentBuilder.Sets;

/// <summary>Collections of countries: who holds all of one earns more, for as long as they hold them.</summary>
public static class QuestSets
{
    private static readonly (string Stem, string Name, int Income, string Description, string[] Countries)[] Quests =
    [
        ("northern_lights", "Northern Lights", 6, "Green curtains hang in the sky, and nobody has ever found the cord.",
            ["Norway", "Sweden", "Finland", "Iceland"]),
        ("amber_road", "Amber Road", 3, "Rome once paid in gold for what these beaches wash up.",
            ["Estonia", "Latvia", "Lithuania"]),
        ("three_small_neighbours", "Three Small Neighbours", 6, "Breakfast in one, lunch in the next, dinner in the third, and home by ten.",
            ["Belgium", "Netherlands", "Luxembourg"]),
        ("edge_of_the_atlantic", "Edge of the Atlantic", 6, "For a long time maps ended here, with a drawing of a whale.",
            ["Portugal", "Spain", "Ireland"]),
        ("along_the_danube", "Along the Danube", 9, "One river, and in each country it behaves as though it were born there.",
            ["Germany", "Austria", "Slovakia", "Hungary", "Romania"]),
        ("roof_of_the_alps", "Roof of the Alps", 5, "The cable car goes up in one language and comes down in another.",
            ["Switzerland", "Austria", "Slovenia"]),
        ("wine_cellar", "The Wine Cellar", 9, "Eight thousand vintages, and somebody has lost the corkscrew.",
            ["France", "Italy", "Georgia", "Moldova"]),
        ("adriatic_summer", "Adriatic Summer", 4, "Clear water, hot stones, and no reason to put on shoes.",
            ["Croatia", "Montenegro", "Albania", "Bosnia and Herzegovina"]),
        ("old_theatres", "Old Theatres", 5, "Two thousand years old, and one still hears a coin drop from the last row.",
            ["Greece", "Cyprus", "Turkey"]),
        ("wild_horses", "Wild Horses", 5, "Here people ride first and learn to walk later.",
            ["Kazakhstan", "Mongolia", "Kyrgyzstan"]),
        ("silk_and_melons", "Silk and Melons", 4, "What the caravans came for, and what they ate on the way.",
            ["Uzbekistan", "Turkmenistan", "Tajikistan"]),
        ("tea_time", "Tea Time", 9, "Four kinds of leaves, and four opinions on milk.",
            ["China", "India", "Sri Lanka", "Kenya"]),
        ("roof_of_the_world", "Roof of the World", 3, "Two countries that look down on clouds.",
            ["Nepal", "Bhutan"]),
        ("pearl_divers", "Pearl Divers", 6, "Before the oil came, fortunes were made here on a single breath.",
            ["Kuwait", "Qatar", "United Arab Emirates", "Oman"]),
        ("incense_coast", "Incense Coast", 3, "Temples, kings and camels once all ran on this resin.",
            ["Yemen", "Somalia", "Djibouti", "Eritrea"]),
        ("island_hopping", "Island Hopping", 7, "Twenty-four thousand islands. Pack light.",
            ["Indonesia", "Philippines", "East Timor", "Brunei"]),
        ("rice_bowl", "The Rice Bowl", 6, "Green stairs full of water, all the way up to the sky.",
            ["Vietnam", "Thailand", "Cambodia", "Laos", "Myanmar"]),
        ("night_shift", "The Night Shift", 10, "The lights in these factories were last switched off by mistake.",
            ["Japan", "South Korea", "Taiwan"]),
        ("source_of_the_nile", "Down the Nile", 5, "From the first puddle to the last pyramid.",
            ["Ethiopia", "Uganda", "Sudan", "Egypt"]),
        ("big_cats", "Big Cats", 5, "Lions, leopards, cheetahs. Please stay in the car.",
            ["Kenya", "United Republic of Tanzania", "Botswana"]),
        ("sea_of_sand", "Sea of Sand", 6, "Five countries and one dune, which moves.",
            ["Algeria", "Libya", "Niger", "Chad", "Mauritania"]),
        ("chocolate_coast", "Chocolate Coast", 4, "Most chocolate bars began as a tree in one of these gardens.",
            ["Ghana", "Ivory Coast", "Cameroon"]),
        ("great_green", "The Great Green", 4, "From above it looks like broccoli without end.",
            ["Democratic Republic of the Congo", "Republic of the Congo", "Gabon"]),
        ("thunder_and_diamonds", "Thunder and Diamonds", 5, "The river thunders, the ground glitters, and the elephants have right of way.",
            ["South Africa", "Zimbabwe", "Zambia", "Namibia"]),
        ("pyramids_of_the_maya", "Pyramids of the Maya", 5, "The kings have gone. The stairs are as steep as ever.",
            ["Mexico", "Guatemala", "Belize", "Honduras"]),
        ("between_two_oceans", "Between Two Oceans", 4, "Surf in one ocean before breakfast and in the other before dinner.",
            ["Panama", "Costa Rica", "Nicaragua"]),
        ("steel_drums", "Steel Drums", 4, "Four island nations, and not one quiet evening.",
            ["Jamaica", "Trinidad and Tobago", "The Bahamas", "Cuba"]),
        ("spine_of_the_andes", "Spine of the Andes", 7, "Llamas, volcanoes, and air so thin that one has to ask for seconds.",
            ["Chile", "Peru", "Bolivia", "Ecuador"]),
        ("barbecue", "The Big Barbecue", 7, "Three countries, one fire, and a long discussion about salt.",
            ["Argentina", "Uruguay", "Paraguay"]),
        ("samba_school", "The Long Carnival", 9, "A year of sewing for a few days of dancing. Everybody calls it a bargain.",
            ["Brazil", "Colombia", "Venezuela"]),
        ("maple_and_mustang", "Maple and Mustang", 12, "The longest border in the world, and hardly a fence on it.",
            ["Canada", "United States of America"]),
        ("blue_continent", "The Blue Continent", 6, "It is mostly water. The rest is palm trees and cousins.",
            ["Fiji", "Vanuatu", "Solomon Islands", "Papua New Guinea"]),
        ("down_under", "Down Under", 8, "Whatever lives here hops, bites or plays rugby.",
            ["Australia", "New Zealand"]),
        ("seven_giants", "The Seven Giants", 25, "The seven largest countries on the map, all in one colour: yours.",
            ["Russia", "Canada", "China", "United States of America", "Brazil", "Australia", "India"]),
        ("half_of_all_people", "Half of All People", 20, "Four billion neighbours, and each of them has a question.",
            ["China", "India", "United States of America", "Indonesia", "Pakistan", "Nigeria", "Brazil"]),
    ];

    public static void Build(Catalogue catalogue)
    {
        catalogue.Output.DataSet("QuestsSettings.json", new
        {
            QuestsPressets = Quests.Select(quest =>
            {
                var key = quest.Stem + QuestKeys.Suffix;
                catalogue.Terms.Add("QUESTS", key + "_name", quest.Name);

                return new
                {
                    Key = key,
                    quest.Name,
                    Tasks = quest.Countries.Select(catalogue.Country).Select(country =>
                        new ColonizeTask(QuestKeys.ColonizeTask(country.Name), country.ShortName, "", country.Key)),
                    RewardEffects = new[]
                    {
                        new ModifiersEffect($"{quest.Stem}_quest_effect", quest.Name, $"+{quest.Income} $ per second", false,
                            [Modifier.Add(quest.Income, TagSets.TotalIncome)]),
                    },
                    Description = $"{quest.Description} Hold {(quest.Countries.Length == 2 ? "both" : $"all {quest.Countries.Length}")} countries at the same time.",
                };
            }).ToList(),
        });
    }

    private sealed record ColonizeTask(string Key, string Name, string Description, string TargetCountryKey)
    {
        [JsonPropertyName("$type"), JsonPropertyOrder(-1)]
        public string Type => "Game.Events.Quests.ColonizeCountryQuestTaskData, Game";
    }
}
