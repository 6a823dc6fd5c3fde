using Game.Military.Nuclear;

namespace Client.Views.Facts;

/// <summary>The goods that the player saves for what he can learn next, and for a nuclear rocket. Fleets that leave by themselves don't take them along.</summary>
/// <param name="Purposes">What they are for, as one reads it: Better Ploughs, a nuclear rocket</param>
/// <param name="Goods">How much of each resource it takes.</param>
internal sealed record Savings(string Purposes, IReadOnlyDictionary<string, int> Goods)
{
    /// <summary>Who has less than this share of the price isn't saving for it yet, and would rather have the money.</summary>
    private const double LeastShare = 0.5;

    public bool AreNone => Goods.Count == 0;

    public static Savings Of(WorldSources world)
    {
        var (skill, most, purposes) = (new Dictionary<string, int>(), LeastShare, new List<string?>());
        foreach (var node in world.SkillTree.Nodes)
        {
            if (!world.Science.IsOpen(world.Me.BaseCountryKey, node.Key))
                continue;

            var price = world.Science.HaveResourcesForSkill(world.Me.BaseCountryKey, node.Key).ToDictionary(resource => resource.Key, resource => resource.Amount);
            if (ShareOf(price) is var share && share > most)
                (skill, most, purposes) = (price, share, [world.Texts.GetSkillName(node.Key)]);
        }

        var strikes = world.Get<INuclearService>();
        var rocket = strikes.GetMissingResources().ToDictionary(resource => resource.Key, resource => resource.Amount);
        if (!strikes.IsPlanned || world.Me.Balance < strikes.GetPrice() || ShareOf(rocket) <= LeastShare)
            return new Savings(string.Join(", ", purposes), skill);

        foreach (var (key, amount) in rocket)
            skill[key] = skill.GetValueOrDefault(key) + amount;

        return new Savings(string.Join(", ", [.. purposes, world.Say(Terms.NuclearRocket)]), skill);

        double ShareOf(Dictionary<string, int> price) =>
            price.Sum(resource => Math.Min(ResourceFacts.InStore(world, resource.Key), resource.Value)) / (double)Math.Max(price.Values.Sum(), 1);
    }

    /// <summary>How much of a resource a fleet may take.</summary>
    public int LeftOf(WorldSources world, string resourceKey) => ResourceFacts.InStore(world, resourceKey) - Goods.GetValueOrDefault(resourceKey);
}
