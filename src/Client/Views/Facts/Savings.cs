namespace Client.Views.Facts;

/// <summary>The goods that the player saves for what he can learn next. Fleets that leave by themselves don't take them along.</summary>
/// <param name="SkillKey">What he can learn soonest.</param>
/// <param name="Goods">How much of each resource it costs.</param>
internal sealed record ScienceSavings(string SkillKey, IReadOnlyDictionary<string, int> Goods)
{
    /// <summary>Who has less than this share of the price isn't saving for it yet, and would rather have the money.</summary>
    private const double LeastShare = 0.5;

    private static readonly ScienceSavings None = new("", new Dictionary<string, int>());

    public bool AreNone => Goods.Count == 0;

    public static ScienceSavings Of(WorldSources world)
    {
        var (home, nearest, most) = (world.Me.BaseCountryKey, None, LeastShare);
        foreach (var node in world.SkillTree.Nodes)
        {
            if (!world.Science.IsOpen(home, node.Key))
                continue;

            var price = world.Science.HaveResourcesForSkill(home, node.Key).ToDictionary(resource => resource.Key, resource => resource.Amount);
            var share = price.Sum(resource => Math.Min(ResourceFacts.InStore(world, resource.Key), resource.Value)) / (double)Math.Max(price.Values.Sum(), 1);
            if (share > most)
                (nearest, most) = (new ScienceSavings(node.Key, price), share);
        }

        return nearest;
    }

    /// <summary>How much of a resource a fleet may take.</summary>
    public int LeftOf(WorldSources world, string resourceKey) => ResourceFacts.InStore(world, resourceKey) - Goods.GetValueOrDefault(resourceKey);
}
