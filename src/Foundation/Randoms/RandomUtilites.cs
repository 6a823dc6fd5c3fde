using System.Numerics;

namespace Foundation.Randoms;

/// <summary>Draws by weight, as the computer's countries do when they choose what to do next.</summary>
public static class RandomUtilites
{
    /// <summary>Draws several winners, none of them twice. They leave the list of candidates.</summary>
    public static List<T> GetWinRandomsObjects<T>(this IRandomSource random, List<CandidateRandomObject<T>>? candidates, int countWinners)
    {
        var winners = new List<T>();
        while (winners.Count < countWinners && candidates?.Count > 0)
        {
            var drawn = (float)(random.Double() * LayOut(candidates));
            var winner = candidates.Find(candidate => candidate.IsContainChanceValue(drawn)) ?? candidates[^1];
            winners.Add(winner.Object);
            candidates.Remove(winner);
        }

        if (winners.Count > 0)
            LayOut(candidates!);

        return winners;
    }

    /// <summary>Draws one winner, who leaves the list; null from an empty list.</summary>
    public static T? GetWinRandomsObject<T>(this IRandomSource random, List<CandidateRandomObject<T>>? candidates) =>
        random.GetWinRandomsObjects(candidates, 1).FirstOrDefault();

    /// <summary>Gives each candidate its range, one behind the other.</summary>
    /// <returns>Where the last one ends.</returns>
    private static float LayOut<T>(List<CandidateRandomObject<T>> candidates)
    {
        var end = 0f;
        foreach (var candidate in candidates)
            candidate.BetweenChanceValue = new Vector2(end, end += candidate.BaseChanceValue);

        return end;
    }
}

/// <summary>Something that can be drawn, and how likely it is beside the others.</summary>
public sealed class CandidateRandomObject<T>(T drawn, float baseChanceValue, Vector2 betweenChanceValue = default)
{
    /// <summary>A candidate whose chance is the length of its range.</summary>
    public CandidateRandomObject(
        T drawn, Vector2 betweenChanceValue) : this(drawn, betweenChanceValue.Y - betweenChanceValue.X, betweenChanceValue) { }

    public T Object { get; set; } = drawn;

    /// <summary>Any number from 0 on; the chances of all candidates needn't add up to anything.</summary>
    public float BaseChanceValue { get; set; } = baseChanceValue;

    /// <summary>The range of the candidate when all of them are laid out in a row. Every draw sets it anew.</summary>
    public Vector2 BetweenChanceValue { get; set; } = betweenChanceValue;

    public bool IsContainChanceValue(float value) => BetweenChanceValue.X <= value && value <= BetweenChanceValue.Y;
}
