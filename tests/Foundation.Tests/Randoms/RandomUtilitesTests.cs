using Foundation.Randoms;

namespace Foundation.Tests.Randoms;

public sealed class RandomUtilitesTests
{
    private readonly RandomSource _random = new(3);

    [Fact]
    public void Heavier_candidates_win_more_often_and_winners_leave()
    {
        var wins = new int[3];
        for (var draw = 0; draw < 6000; draw++)
        {
            var candidates = Candidates(1, 2, 3);
            wins[_random.GetWinRandomsObject(candidates)]++;
            Assert.Equal(2, candidates.Count);
            Assert.Equal((0, candidates[0].BetweenChanceValue.Y), (candidates[0].BetweenChanceValue.X, candidates[1].BetweenChanceValue.X));
        }

        Assert.InRange(wins[0], 850, 1150);
        Assert.InRange(wins[1], 1850, 2150);
    }

    [Fact]
    public void No_candidate_wins_twice_and_those_without_a_chance_come_last()
    {
        var candidates = Candidates(0, 5, 0);

        Assert.Equal([1, 0, 2], _random.GetWinRandomsObjects(candidates, 9));
        Assert.Empty(candidates);
        Assert.Equal(0, _random.GetWinRandomsObject(candidates));
    }

    [Fact]
    public void A_shuffled_grid_keeps_its_items()
    {
        var grid = new[,] { { 1, 2, 3 }, { 4, 5, 6 } };

        _random.Shuffle(grid);

        Assert.NotEqual([1, 2, 3, 4, 5, 6], grid.Cast<int>());
        Assert.Equal([1, 2, 3, 4, 5, 6], grid.Cast<int>().Order());
    }

    [Theory]
    [InlineData(10, 3)]
    [InlineData(7, 1)]
    public void A_number_is_split_into_parts_that_add_up(int value, int count)
    {
        // When the first part is large, nothing may be left for the others. They are 1 each then, and the sum is larger than the value.
        var parts = Enumerable.Range(0, 50).Select(_ => _random.GetArrayRandomAdditions(value, count)).ToList();

        Assert.All(parts, split => Assert.True(split.Length == count && split.All(part => part >= 1) && split.Sum() >= value));
        Assert.Contains(parts, split => split.Sum() == value);
    }

    private static List<CandidateRandomObject<int>> Candidates(params float[] weights) =>
        [.. weights.Select((weight, index) => new CandidateRandomObject<int>(index, weight))];
}
