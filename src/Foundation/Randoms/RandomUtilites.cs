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
            var winner = Draw(random, candidates);
            winners.Add(candidates[winner].Object);
            candidates.RemoveAt(winner);
        }

        return winners;
    }

    /// <summary>Draws one winner, who leaves the list, or nobody from an empty list.</summary>
    public static T? GetWinRandomsObject<T>(this IRandomSource random, List<CandidateRandomObject<T>>? candidates) =>
        random.GetWinRandomsObjects(candidates, 1).FirstOrDefault();

    private static int Draw<T>(IRandomSource random, List<CandidateRandomObject<T>> candidates)
    {
        var left = random.Double() * candidates.Sum(candidate => (double)candidate.BaseChanceValue);
        for (var index = 0; index < candidates.Count - 1; index++)
        {
            left -= candidates[index].BaseChanceValue;
            if (left <= 0)
                return index;
        }

        return candidates.Count - 1;
    }
}
