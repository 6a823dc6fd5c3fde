using Game.World.Records;

namespace Game.Influence;

/// <summary>How strong a sphere is while the followers of its country are counted.</summary>
/// <param name="Power">Its temples, with all that makes them better.</param>
/// <param name="Reach">The people whom it could win in each second.</param>
public readonly record struct SphereStrength(PlayerCountrySphereOfInfluenceData Sphere, float Power, int Reach);

/// <summary>Whom the people of a country turn to.</summary>
public static class InfluenceSpread
{
    /// <summary>
    /// People who follow nobody are there for everyone. Beyond them, only those can be won over who follow a weaker one, and the more
    /// of them, the weaker he is.
    /// </summary>
    /// <param name="free">How many follow nobody.</param>
    /// <returns>New followers in each second.</returns>
    public static int CountNewFollowers(ReadOnlySpan<SphereStrength> all, int index, int free)
    {
        var (_, power, reach) = all[index];
        if (reach <= free)
            return reach;

        var total = 0f;
        var lead = 0f;
        foreach (var other in all)
        {
            total += other.Power;
            lead += Math.Max(power - other.Power, 0);
        }

        return free + (int)(Math.Min(lead / total, 1) * (reach - free));
    }

    /// <returns>How many a sphere wins in a while. They leave the loser, if there is one: else they followed nobody.</returns>
    public static (int Won, PlayerCountrySphereOfInfluenceData? Loser) Win(
        ReadOnlySpan<SphereStrength> all, int index, int free, float seconds)
    {
        var won = (int)(CountNewFollowers(all, index, free) * seconds);
        if (free > 0)
            return (Math.Min(won, free), null);

        var weakest = FindWeakest(all, all[index].Sphere.OwnerKey);
        return (Math.Min(won, weakest?.CountFollowers ?? 0), weakest);
    }

    public static int CountFree(int population, List<PlayerCountrySphereOfInfluenceData> spheres)
    {
        var free = population;
        foreach (var sphere in spheres)
            free -= sphere.CountFollowers;

        return Math.Max(free, 0);
    }

    /// <returns>Who has the fewest followers of all others; none when nobody else has any.</returns>
    public static PlayerCountrySphereOfInfluenceData? FindWeakest(ReadOnlySpan<SphereStrength> all, string exceptOwnerKey)
    {
        PlayerCountrySphereOfInfluenceData? weakest = null;
        foreach (var (sphere, _, _) in all)
            if (sphere.CountFollowers > 0
                && sphere.OwnerKey != exceptOwnerKey
                && (weakest == null || sphere.CountFollowers < weakest.CountFollowers))
                weakest = sphere;

        return weakest;
    }
}
