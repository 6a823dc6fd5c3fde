using Client.Views.Economy;
using Engine.Widgets;
using Foundation.Values;
using Game.Configuration.Keys;
using Game.Events.Policies;

namespace Client.Views.Facts;

/// <summary>What can be known about a policy. Its first modifier is the main one.</summary>
public static class PolicyFacts
{
    /// <summary>Smaller amounts would be shown as 0, so they are left out.</summary>
    private const double LeastMoney = 0.01;

    private static readonly Colour OfMoney = Theme.Good;

    public static readonly Fact<IPoliciesCardInfo, string?> Name = new((world, card) => world.Texts.GetPolicyName(card.Key));
    public static readonly Fact<IPoliciesCardInfo, Picture?> Icon = new((_, card) => card.Icon);
    public static readonly Fact<IPoliciesCardInfo, string?> Description = new((world, card) => world.Texts.GetPolicyDescription(card.Key));

    /// <summary>What the player gives up for it.</summary>
    public static readonly Fact<IPoliciesCardInfo, string?> Drawback = new(
        (world, card) => world.Texts.GetPolicyDrawback(card.Key) is { } text
            ? string.Format(null, text, WriteNumber(world, card, 1))
            : null);

    /// <summary>+25%, or +361 / s</summary>
    public static readonly Fact<IPoliciesCardInfo, string?> Number = new((world, card) => WriteNumber(world, card, 0));

    public static readonly Fact<IPoliciesCardInfo, Colour?> ColourOfKind = new(
        (_, card) => card.Modificators.Count == 0 ? Theme.Pale
            : IsOfArmy(card) ? Shades.ArmyPolicy
            : IsOfFaith(card) ? Theme.Growth
            : Has(card, Tags.Exploration) || Has(card, Tags.Diplomacy) ? Theme.Pale
            : OfMoney);

    /// <summary>
    /// A policy for the whole income counts from the sum before all bonuses. That sum is shown nowhere, so the text names the money instead
    /// of a percentage.
    /// </summary>
    private static string? WriteNumber(WorldSources world, IPoliciesCardInfo card, int modifier)
    {
        if (card.Modificators.Count <= modifier)
            return null;

        var bonus = card.Modificators[modifier];
        var money = bonus.TagsSet.SetEquals(TagSets.TotalIncome) ? world.Economy.GetIncomeBeforeBonuses(world.Me) * bonus.Value : 0;
        return Math.Abs(money) >= LeastMoney
            ? Money.PerSecond(Math.Abs(money) < 100 ? money : Math.Round(money))
            : Figures.Signed(Math.Round(bonus.Value * 100)) + "%";
    }

    private static bool IsOfArmy(IPoliciesCardInfo card) =>
        Has(card, Tags.Army) || card.Modificators[0].TagsSet.SetEquals(TagSets.UpgradePrice);

    private static bool IsOfFaith(IPoliciesCardInfo card) => Has(card, Tags.SphereOfInfluence) || Has(card, Tags.Revolt);

    private static bool Has(IPoliciesCardInfo card, string tag) => card.Modificators[0].TagsSet.Contains(tag);
}
