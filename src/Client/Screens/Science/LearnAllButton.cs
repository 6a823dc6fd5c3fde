using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Game.Progress.SkillTree;

namespace Client.Screens.Science;

/// <summary>Learns everything that the goods at home are enough for: the cheapest levels first, to get as many as possible.</summary>
public sealed class LearnAllButton : SendAllButton<ISkillTreeElement>
{
    /// <summary>For a single level, the button beside the skill is enough.</summary>
    public LearnAllButton() => Fewest = 2;

    protected override News OldAfter => News.Science | News.Resources;

    /// <returns>One entry for each level, in a possible order.</returns>
    protected override IReadOnlyList<ISkillTreeElement> FindJourneys()
    {
        var left = new Dictionary<string, int>();
        var skills = World.SkillTree.Nodes.Select(node => (Node: node, Skill: World.Science.GetSkill(node.Key)!)).ToList();
        var levels = skills.ToDictionary(entry => entry.Skill.Key, entry => ScienceFacts.LevelOf(World, entry.Skill));
        var lessons = new List<ISkillTreeElement>();
        while (skills.Where(IsOpen).Select(entry => entry.Skill).Where(IsInStore).MinBy(WorthOfNext) is { } next)
        {
            foreach (var (resource, amount) in PriceOf(next))
                left[resource] -= amount;

            levels[next.Key]++;
            lessons.Add(next);
        }

        return lessons;

        bool IsOpen((SkillTreeNode Node, ISkillTreeElement Skill) entry) =>
            levels[entry.Skill.Key] < entry.Skill.LevelsCount
            && (entry.Node.Parents.Count == 0 || entry.Node.Parents.Exists(parent => levels.GetValueOrDefault(parent) > 0));

        bool IsInStore(ISkillTreeElement skill) => PriceOf(skill).All(price => LeftOf(price.ResourceKey) >= price.Amount);

        IEnumerable<(string ResourceKey, int Amount)> PriceOf(ISkillTreeElement skill) =>
            skill.GetRequiredResourcesToUpgrade(levels[skill.Key] + 1);

        double WorthOfNext(ISkillTreeElement skill) =>
            PriceOf(skill).Sum(price => World.Goods.GetResourcePrice(price.ResourceKey) * price.Amount);

        int LeftOf(string resource) =>
            left.TryGetValue(resource, out var count) ? count : left[resource] = ResourceFacts.InStore(World, resource);
    }

    protected override void Start(ISkillTreeElement journey) => World.Science.BuySkill(World.Me.BaseCountryKey, journey.Key);

    protected override string Write(IReadOnlyList<ISkillTreeElement> journeys) => World.Say(
        Terms.LearnAll,
        Figures.Whole(journeys.Count),
        Figures.Whole(journeys.CountBy(skill => skill).Sum(skill => Enumerable
            .Range(ScienceFacts.LevelOf(World, skill.Key) + 1, skill.Value)
            .Sum(level => skill.Key.GetRequiredResourcesToUpgrade(level).Sum(price => price.Amount)))));

    /// <summary>A line for each skill: 2 × Better Tools</summary>
    protected override string Explain(IReadOnlyList<ISkillTreeElement> journeys) =>
        string.Join(
            '\n',
            journeys.CountBy(skill => skill.Key).Select(skill => $"{Figures.Whole(skill.Value)} × {World.Texts.GetSkillName(skill.Key)}"));
}
