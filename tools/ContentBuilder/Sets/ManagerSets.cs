using ContentBuilder.Records;
using Game.Configuration.Keys;

namespace ContentBuilder.Sets;

/// <summary>The people whom a player collects and sends to run a country.</summary>
public static class ManagerSets
{
    private const int Common = 1;
    private const int Rare = 2;
    private const int Epic = 3;
    private const int Legendary = 4;
    private const int Special = 5;

    // Books for each level; the first one comes with the person.
    private static readonly int[] Books = [0, 3, 6, 12, 24];

    private static readonly (string Stem, string Name, string Icon, int Rarity, double Price, double Share, IReadOnlyList<string> Tags, string Text)[] Managers =
    [
        ("otto_ledger", "Otto Ledger", "calculator", Common, 400, 0.06, TagSets.Income, "+{0}% income of this country"),
        ("paula_pipes", "Paula Pipes", "spanner", Common, 450, 0.08, TagSets.ProductionCapacity, "+{0}% money from the factories of this country"),
        ("sergeant_bram", "Sergeant Bram", "sergeant", Common, 400, 0.05, TagSets.ArmyAttack, "+{0}% power of the armies in this country"),
        ("mina_market", "Mina Market", "shopping-bag", Common, 450, 0.05, TagSets.TradeReward, "+{0}% money from trade with this country"),
        ("doctor_hale", "Doctor Hale", "stethoscope", Rare, 900, 0.08, TagSets.ArmyCapacity, "+{0}% room for the armies of this country"),
        ("ines_clockwork", "Ines Clockwork", "cuckoo-clock", Rare, 1000, 0.06, TagSets.ProductionSpeed, "+{0}% speed of the factories in this country"),
        ("brother_anselm", "Brother Anselm", "monk-face", Rare, 950, 0.1, TagSets.ReligionSpeed, "+{0}% new followers in this country"),
        ("baron_copper", "Baron Copper", "top-hat", Epic, 2200, 0.12, TagSets.Income, "+{0}% income of this country"),
        ("captain_noor", "Captain Noor", "captain-hat-profile", Epic, 2300, 0.1, TagSets.ArmyDefence, "+{0}% power of the armies in this country"),
        ("professor_lumen", "Professor Lumen", "light-bulb", Epic, 2400, 0.16, TagSets.ProductionCapacity, "+{0}% money from the factories of this country"),
        ("madame_quill", "Madame Quill", "quill-ink", Legendary, 5500, 0.18, TagSets.Income, "+{0}% income of this country"),
        ("the_iron_aunt", "The Iron Aunt", "yarn", Legendary, 5800, 0.16, TagSets.ArmyAttack, "+{0}% power of the armies in this country"),
        ("unit_seven", "Unit Seven", "vintage-robot", Special, 12_000, 0.34, TagSets.ProductionCapacity, "+{0}% money from the factories of this country"),
        ("the_grey_eminence", "The Grey Eminence", "cowled", Special, 12_500, 0.28, TagSets.Income, "+{0}% income of this country"),
    ];

    public static void Build(Catalogue catalogue)
    {
        catalogue.Output.DataSet("CountryManagersConfig.json", new
        {
            Managers = Managers.Select(manager =>
            {
                var key = manager.Stem + "_manager";
                catalogue.Picture(key, manager.Icon);
                catalogue.Terms.Add("CountryManagers", key + "_name", manager.Name);

                for (var level = 1; level <= Books.Length; level++)
                    catalogue.Terms.Add("SKILLS", $"{key}_level_{level}_description", manager.Text);

                return new
                {
                    Key = key,
                    manager.Name,
                    manager.Rarity,
                    UpgradeData = Track.Of($"{key}_upgrade", manager.Name, "", 1,
                        [.. Books.Select((books, i) => new Step(books, i + 1, "",
                            new ModifiersEffect($"{key}_{i + 1}_effect", "", "", IsLocal: true, [Modifier.Multiply(manager.Share, manager.Tags)])))]),
                    PurchasePrice = manager.Price,
                };
            }).ToList(),
        });

        foreach (var rarity in new[] { "Common", "Rare", "Epic", "Legendary", "Special" })
            catalogue.Terms.Add(rarity, rarity);
    }
}
