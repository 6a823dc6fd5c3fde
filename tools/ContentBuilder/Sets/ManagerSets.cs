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

    /// <summary>
    /// Managers keep their levels in all later games, so even the best ones are too weak to decide a game. They raise taxes, which are only
    /// a part of an income.
    /// </summary>
    private static readonly (
        string Stem,
        string Name,
        int Rarity,
        double Price,
        double Share,
        IReadOnlyList<string> Tags,
        string Helps)[] Managers =
    [
        ("otto_ledger", "Otto Ledger", Common, 130, 0.2, TagSets.Income, "basic taxes"),
        ("paula_pipes", "Paula Pipes", Common, 150, 0.05, TagSets.ProductionCapacity, "basic factory income"),
        ("sergeant_bram", "Sergeant Bram", Common, 130, 0.05, TagSets.ArmyAttack, "basic army power"),
        ("mina_market", "Mina Market", Common, 150, 0.05, TagSets.TradeReward, "basic trade pay"),
        ("doctor_hale", "Doctor Hale", Rare, 300, 0.07, TagSets.ArmyCapacity, "basic room for armies"),
        ("ines_clockwork", "Ines Clockwork", Rare, 330, 0.07, TagSets.ProductionSpeed, "factory speed"),
        ("brother_anselm", "Brother Anselm", Rare, 320, 0.08, TagSets.ReligionSpeed, "new followers"),
        ("baron_copper", "Baron Copper", Epic, 730, 0.4, TagSets.Income, "basic taxes"),
        ("captain_noor", "Captain Noor", Epic, 770, 0.1, TagSets.ArmyDefence, "basic army power"),
        ("professor_lumen", "Professor Lumen", Epic, 800, 0.1, TagSets.ProductionCapacity, "basic factory income"),
        ("madame_quill", "Madame Quill", Legendary, 1800, 0.6, TagSets.Income, "basic taxes"),
        ("the_iron_aunt", "The Iron Aunt", Legendary, 1900, 0.12, TagSets.ArmyAttack, "basic army power"),
        ("unit_seven", "Unit Seven", Special, 4000, 0.14, TagSets.ProductionCapacity, "basic factory income"),
        ("the_grey_eminence", "Grey Eminence", Special, 4200, 0.9, TagSets.Income, "basic taxes"),
    ];

    public static void Build(Catalogue catalogue)
    {
        catalogue.Output.DataSet("CountryManagersConfig.json", new
        {
            Managers = Managers.Select(manager =>
            {
                var key = manager.Stem + "_manager";
                catalogue.Picture(key, "portraits/" + key);
                catalogue.Terms.NameAndDescription("CountryManagers", key, manager.Name, manager.Helps);

                for (var level = 1; level <= Books.Length; level++)
                    catalogue.Terms.Add("SKILLS", $"{key}_level_{level}_description", "+{0}% " + manager.Helps);

                // Only the home trades, so its manager helps all trade.
                var isLocal = manager.Tags != TagSets.TradeReward;
                return new
                {
                    Key = key,
                    manager.Name,
                    manager.Rarity,
                    UpgradeData = Track.Of($"{key}_upgrade", manager.Name, "", 1,
                        [.. Books.Select((books, i) => new Step(books, i + 1, "",
                            new ModifiersEffect(
                                $"{key}_{i + 1}_effect", "", "", isLocal, [Modifier.Multiply(manager.Share, manager.Tags)])))]),
                    PurchasePrice = manager.Price,
                };
            }).ToList(),
        });

        // How experienced a manager is. The data and the saves call it his rarity.
        catalogue.Terms.Add("Common", "Beginner");
        catalogue.Terms.Add("Rare", "Skilled");
        catalogue.Terms.Add("Epic", "Expert");
        catalogue.Terms.Add("Legendary", "Master");
        catalogue.Terms.Add("Special", "Legend");
    }
}
