using System.Text.Json.Serialization;
using ContentBuilder.Records;
using Game.Configuration.Keys;

namespace ContentBuilder.Sets;

/// <summary>Collections of countries: who holds all of one earns more, for as long as they hold them.</summary>
public static class QuestSets
{
    private static readonly (string Stem, string Name, int Income, string[] Countries)[] Quests =
    [
        ("northern_lights", "Northern Lights", 6, ["Norway", "Sweden", "Finland", "Iceland"]),
        ("amber_road", "Amber Road", 3, ["Estonia", "Latvia", "Lithuania"]),
        ("three_small_neighbours", "Three Small Neighbours", 6, ["Belgium", "Netherlands", "Luxembourg"]),
        ("edge_of_the_atlantic", "Edge of the Atlantic", 6, ["Portugal", "Spain", "Ireland"]),
        ("along_the_danube", "Along the Danube", 9, ["Germany", "Austria", "Slovakia", "Hungary", "Romania"]),
        ("roof_of_the_alps", "Roof of the Alps", 5, ["Switzerland", "Austria", "Slovenia"]),
        ("wine_cellar", "The Wine Cellar", 9, ["France", "Italy", "Georgia", "Moldova"]),
        ("adriatic_summer", "Adriatic Summer", 4, ["Croatia", "Montenegro", "Albania", "Bosnia and Herzegovina"]),
        ("old_theatres", "Old Theatres", 5, ["Greece", "Cyprus", "Turkey"]),
        ("wild_horses", "Wild Horses", 5, ["Kazakhstan", "Mongolia", "Kyrgyzstan"]),
        ("silk_and_melons", "Silk and Melons", 4, ["Uzbekistan", "Turkmenistan", "Tajikistan"]),
        ("tea_time", "Tea Time", 9, ["China", "India", "Sri Lanka", "Kenya"]),
        ("roof_of_the_world", "Roof of the World", 3, ["Nepal", "Bhutan"]),
        ("pearl_divers", "Pearl Divers", 6, ["Kuwait", "Qatar", "United Arab Emirates", "Oman"]),
        ("incense_coast", "Incense Coast", 3, ["Yemen", "Somalia", "Djibouti", "Eritrea"]),
        ("island_hopping", "Island Hopping", 7, ["Indonesia", "Philippines", "East Timor", "Brunei"]),
        ("rice_bowl", "The Rice Bowl", 6, ["Vietnam", "Thailand", "Cambodia", "Laos", "Myanmar"]),
        ("night_shift", "The Night Shift", 10, ["Japan", "South Korea", "Taiwan"]),
        ("source_of_the_nile", "Source of the Nile", 5, ["Ethiopia", "Uganda", "Sudan", "Egypt"]),
        ("big_cats", "Big Cats", 5, ["Kenya", "United Republic of Tanzania", "Botswana"]),
        ("sea_of_sand", "Sea of Sand", 6, ["Algeria", "Libya", "Niger", "Chad", "Mauritania"]),
        ("chocolate_coast", "Chocolate Coast", 4, ["Ghana", "Ivory Coast", "Cameroon"]),
        ("great_green", "The Great Green", 4, ["Democratic Republic of the Congo", "Republic of the Congo", "Gabon"]),
        ("thunder_and_diamonds", "Thunder and Diamonds", 5, ["South Africa", "Zimbabwe", "Zambia", "Namibia"]),
        ("pyramids_of_the_maya", "Pyramids of the Maya", 5, ["Mexico", "Guatemala", "Belize", "Honduras"]),
        ("between_two_oceans", "Between Two Oceans", 4, ["Panama", "Costa Rica", "Nicaragua"]),
        ("steel_drums", "Steel Drums", 4, ["Jamaica", "Trinidad and Tobago", "The Bahamas", "Cuba"]),
        ("spine_of_the_andes", "Spine of the Andes", 7, ["Chile", "Peru", "Bolivia", "Ecuador"]),
        ("barbecue", "The Big Barbecue", 7, ["Argentina", "Uruguay", "Paraguay"]),
        ("samba_school", "Samba School", 9, ["Brazil", "Colombia", "Venezuela"]),
        ("maple_and_mustang", "Maple and Mustang", 12, ["Canada", "United States of America"]),
        ("blue_continent", "The Blue Continent", 6, ["Fiji", "Vanuatu", "Solomon Islands", "Papua New Guinea"]),
        ("down_under", "Down Under", 8, ["Australia", "New Zealand"]),
        ("seven_giants", "The Seven Giants", 25, ["Russia", "Canada", "China", "United States of America", "Brazil", "Australia", "India"]),
        ("half_of_all_people", "Half of All People", 20, ["China", "India", "United States of America", "Indonesia", "Pakistan", "Nigeria", "Brazil"]),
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
                        new ColonizeTask(QuestKeys.ColonizeTask(country.Name), country.Name, "", country.Key)),
                    RewardEffects = new[]
                    {
                        new ModifiersEffect($"{quest.Stem}_quest_effect", quest.Name, $"+{quest.Income} $ per second", false,
                            [Modifier.Add(quest.Income, TagSets.TotalIncome)]),
                    },
                    Description = $"Hold all {quest.Countries.Length} countries at the same time.",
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
