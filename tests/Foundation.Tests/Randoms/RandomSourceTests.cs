using Foundation.Randoms;

namespace Foundation.Tests.Randoms;

public sealed class RandomSourceTests
{
    private readonly RandomSource _random = new(7);

    [Fact]
    public void The_same_seed_draws_the_same_game()
    {
        var first = Draw();
        Assert.NotEqual(first, Draw());

        _random.Seed = 7;
        Assert.Equal(first, Draw());

        int[] Draw() => [.. Enumerable.Range(0, 5).Select(_ => _random.Int(0, 1000))];
    }

    [Fact]
    public void Whole_numbers_come_up_equally_often_and_only_the_inclusive_draw_reaches_the_end()
    {
        var open = Count(() => _random.Int(-1, 2));
        var closed = Count(() => _random.IntInclusive(-1, 2));

        Assert.Equal([-1, 0, 1], open.Keys);
        Assert.Equal([-1, 0, 1, 2], closed.Keys);
        Assert.All(open.Values, count => Assert.InRange(count, 3100, 3560));
    }

    [Theory]
    [InlineData(int.MinValue, int.MaxValue)]
    [InlineData(3, 3)]
    public void The_widest_and_the_narrowest_ranges_hold(int min, int max)
    {
        Assert.InRange(_random.Int(min, max), min, max);
        Assert.InRange(_random.IntInclusive(min, max), min, max);
        Assert.InRange(_random.Float(min, max), min, max);
    }

    [Fact]
    public void Points_fill_the_whole_circle_evenly()
    {
        var points = Enumerable.Range(0, 10_000).Select(_ => _random.PointInCircle(2)).ToList();

        Assert.All(points, point => Assert.InRange(point.Length(), 0, 2.0001f));
        Assert.InRange(points.Count(point => point.Length() < 1), 2300, 2700);
        Assert.InRange(points.Count(point => point is { X: > 0, Y: > 0 }), 2300, 2700);
    }

    [Fact]
    public void Worker_threads_never_draw_the_same_number_twice()
    {
        var draws = new double[100_000];

        Parallel.For(0, draws.Length, index => draws[index] = _random.Double());

        Assert.Equal(draws.Length, draws.Distinct().Count());
    }

    private static SortedDictionary<int, int> Count(Func<int> draw) =>
        new(Enumerable.Range(0, 10_000).Select(_ => draw()).CountBy(number => number).ToDictionary());
}
