using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Game.Economy.Resources;
using Game.Progress.SkillTree;

namespace Client.Screens.Science;

/// <summary>The next level of a skill.</summary>
/// <param name="Bought">The goods that are missing at home.</param>
public sealed record Lesson(ISkillTreeElement Skill, IReadOnlyList<ResourceDeal> Bought);

/// <summary>
/// Learns all for which there are goods at home: first what earns money, then the cheapest, so that they last for most levels. Once these are used up, it buys
/// what is missing for the next levels that earn money, too.
/// </summary>
public sealed class LearnAllButton : SendAllButton<Lesson>
{
    /// <summary>Of the money, for goods, and never more than is earned in so many seconds: one click in passing must not take what is needed elsewhere.</summary>
    private const double PartOfMoney = 0.25;
    private const double SecondsOfIncome = 60;

    /// <summary>A single level is learned where all about it can be read.</summary>
    public LearnAllButton() => Fewest = 2;

    protected override News OldAfter => News.Science | News.Resources | News.ResourceTrade;

    /// <returns>A lesson for each level, in an order in which they can be learned.</returns>
    protected override IReadOnlyList<Lesson> FindJourneys()
    {
        var fromStores = Plan(money: 0);

        // A round sum, so that the plan doesn't change with every coin that is earned.
        return fromStores.Count >= Fewest ? fromStores : Plan(Money.Round(Math.Min(PartOfMoney * World.Me.Balance, SecondsOfIncome * World.Me.Income), digits: 1));
    }

    protected override void Start(Lesson journey)
    {
        if (journey.Bought.Count == 0 || World.ResourceTrade.Buy(journey.Bought))
            World.Science.BuySkill(World.Me.BaseCountryKey, journey.Skill.Key);
    }

    protected override double PriceOf(IReadOnlyList<Lesson> journeys) => journeys.Sum(lesson => lesson.Bought.Sum(deal => deal.Price));

    protected override string Write(IReadOnlyList<Lesson> journeys) => World.Say(Terms.LearnAll, Figures.Whole(journeys.Count));

    /// <summary>A line for each skill, and one for the goods: 2 × Better Tools</summary>
    protected override string Explain(IReadOnlyList<Lesson> journeys)
    {
        var lines = journeys.CountBy(lesson => lesson.Skill.Key).Select(skill => $"{Figures.Whole(skill.Value)} × {World.Texts.GetSkillName(skill.Key)}");
        var goods = journeys.SelectMany(lesson => lesson.Bought).GroupBy(deal => deal.ResourceKey)
            .Select(deals => $"{Figures.Whole(deals.Sum(deal => deal.Count))} {World.Texts.GetResourceNameLocalization(deals.Key)}").ToList();
        return string.Join('\n', goods.Count > 0 ? [.. lines, World.Say(Terms.LearnWithBought, string.Join(", ", goods))] : lines);
    }

    /// <param name="money">As much as may be spent on goods from abroad.</param>
    private List<Lesson> Plan(double money)
    {
        var home = new Dictionary<string, int>();
        var abroad = new Dictionary<string, List<ResourceDeal>>();
        var skills = World.SkillTree.Nodes.Select(node => (Node: node, Skill: World.Science.GetSkill(node.Key)!)).ToList();
        var levels = skills.ToDictionary(entry => entry.Skill.Key, entry => ScienceFacts.LevelOf(World, entry.Skill));
        var earners = skills.Select(entry => entry.Skill).Where(skill => World.ScienceGains.GetIncome(skill) > 0).ToHashSet();
        var lessons = new List<Lesson>();
        while (skills.Where(IsOpen).OrderByDescending(entry => earners.Contains(entry.Skill)).ThenBy(entry => WorthOfNext(entry.Skill)).Select(entry => Prepare(entry.Skill)).FirstOrDefault(lesson => lesson is not null) is { } next)
        {
            foreach (var (resource, amount) in PriceOf(next.Skill))
                home[resource] = Math.Max(LeftOf(resource) - amount, 0);

            foreach (var deal in next.Bought)
            {
                money -= deal.Price;
                var offers = abroad[deal.ResourceKey];
                var sold = offers.FindIndex(offer => offer.SellerKey == deal.SellerKey);
                offers[sold] = offers[sold].Of(offers[sold].Count - deal.Count);
            }

            levels[next.Skill.Key]++;
            lessons.Add(next);
        }

        return lessons;

        bool IsOpen((SkillTreeNode Node, ISkillTreeElement Skill) entry) =>
            levels[entry.Skill.Key] < entry.Skill.LevelsCount
            && (entry.Node.Parents.Count == 0 || entry.Node.Parents.Exists(parent => levels.GetValueOrDefault(parent) > 0));

        // Null where something is missing that nobody sells for the money.
        Lesson? Prepare(ISkillTreeElement skill)
        {
            var (bought, left) = (new List<ResourceDeal>(), earners.Contains(skill) ? money : 0);
            foreach (var (resource, amount) in PriceOf(skill))
            {
                var missing = amount - LeftOf(resource);
                if (missing > 0 && (left <= 0 || amount > World.Stores.GetResourcesStorageCapacity(resource)))
                    return null;

                foreach (var offer in missing > 0 ? OffersOf(resource) : [])
                    if (Math.Min(missing, offer.Count) is > 0 and var count)
                    {
                        bought.Add(offer.Of(count));
                        left -= bought[^1].Price;
                        missing -= count;
                    }

                if (missing > 0 || left < 0)
                    return null;
            }

            return new Lesson(skill, bought);
        }

        List<ResourceDeal> OffersOf(string resource) =>
            abroad.TryGetValue(resource, out var offers) ? offers : abroad[resource] = [.. World.ResourceTrade.FindOffers(resource)];

        IEnumerable<(string ResourceKey, int Amount)> PriceOf(ISkillTreeElement skill) => skill.GetRequiredResourcesToUpgrade(levels[skill.Key] + 1);

        double WorthOfNext(ISkillTreeElement skill) => PriceOf(skill).Sum(price => World.Goods.GetResourcePrice(price.ResourceKey) * price.Amount);

        int LeftOf(string resource) => home.TryGetValue(resource, out var count) ? count : home[resource] = ResourceFacts.InStore(World, resource);
    }
}
