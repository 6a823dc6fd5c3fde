using ContentBuilder.Records;
using Game.Configuration.Keys;

namespace ContentBuilder.Sets;

/// <summary>The cards among which a player chooses a policy for the next minutes.</summary>
public static class PolicySets
{
    // Every card multiplies: what is added up for good elsewhere stays untouched when a card is withdrawn.
    private static readonly (string Key, string Icon, string Name, string Description, string? Report, Modifier[] Modifiers)[] Cards =
    [
        (PolicyKeys.EconomicMiracle, "gold-stack", "Economic Miracle", "+12% to your whole income.",
            "The miracle brought {0} $ more than usual. The economists are looking for the reason.", [Modifier.Multiply(0.12, TagSets.TotalIncome)]),
        (PolicyKeys.Trading, "shop", "Open Markets", "Trade missions pay 25% more.",
            "Open markets earned {0} $ in trade. The harbour master asks for a bigger harbour.", [Modifier.Multiply(0.25, TagSets.TradeReward)]),
        (PolicyKeys.General, "crossed-swords", "General's Hour", "All units are 12% stronger.",
            "The general reports {0} more enemy units beaten and {1} of our own brought home. He has shaken every hand.", [Modifier.Multiply(0.12, TagSets.ArmyAttack)]),
        (PolicyKeys.Religion, "prayer", "Season of Faith", "Your faith wins followers 25% faster.",
            "The Season of Faith brought {0} new followers. The choirs no longer fit on the stairs.", [Modifier.Multiply(0.25, TagSets.ReligionSpeed)]),
        ("full_steam_policy", "steam", "Full Steam", "Factories bring 15% more money with every batch.", null, [Modifier.Multiply(0.15, TagSets.ProductionCapacity)]),
        ("sale_policy", "shopping-cart", "Everything Must Go", "Everything costs 8% less.", null, [Modifier.Multiply(-0.08, TagSets.BuyPrice)]),
        ("open_borders_policy", "open-gate", "Open Borders", "Researchers travel 30% faster.", null, [Modifier.Multiply(0.3, TagSets.ExplorationSpeed)]),
        ("hand_of_friendship_policy", "shaking-hands", "Hand of Friendship", "Other countries warm to you 30% faster.", null, [Modifier.Multiply(0.3, TagSets.RelationPoints)]),
        ("call_up_policy", "bugle-call", "Call-up", "Armies have room for 15% more units.", null, [Modifier.Multiply(0.15, TagSets.ArmyCapacity)]),
        ("unrest_policy", "papers", "Pamphlets Abroad", "Revolts that you start succeed 15% more often.", null, [Modifier.Multiply(0.15, TagSets.RevoltChance)]),
    ];

    public static void Build(Catalogue catalogue)
    {
        catalogue.Output.DataSet("Policies.json", new
        {
            PoliciesRefreshTimeSeconds = 300,
            PoliciesCardsInfo = Cards.Select(card => new { card.Key, card.Name, Modificators = card.Modifiers, card.Description }),
        });

        foreach (var card in Cards)
        {
            catalogue.Picture(card.Key, card.Icon);
            catalogue.Terms.NameAndDescription("POLICIES", card.Key, card.Name, card.Description);

            if (card.Report != null)
                catalogue.Terms.Add("POLICIES", card.Key + "_report", card.Report);
        }
    }
}
