using Foundation.Logging;
using Foundation.Services;

namespace Foundation.Tests.Services;

public class MainThreadDispatcherTests
{
    private readonly MainThreadDispatcher _dispatcher = new();

    [Fact]
    public void An_action_never_runs_inside_the_call_that_enqueues_it()
    {
        var order = new List<int>();
        _dispatcher.Enqueue(() =>
        {
            _dispatcher.Enqueue(() => order.Add(3));
            order.Add(1);
        });
        _dispatcher.Enqueue(() => order.Add(2));
        Assert.Empty(order);

        // On a busy machine one frame may not do for all three.
        for (var frame = 0; frame < 3; frame++)
            _dispatcher.Drain();

        Assert.Equal([1, 2, 3], order);
    }

    [Fact]
    public async Task A_failing_action_stops_no_other_and_is_told_to_who_awaits_it()
    {
        var log = LoggingSystem.Listen();
        var ran = false;
        _dispatcher.Enqueue(() => throw new InvalidOperationException("lost"));
        var awaited = _dispatcher.EnqueueAsync(() => throw new InvalidOperationException("told"));
        _dispatcher.Enqueue(() => ran = true);

        // The first error of a process is slow and may use up a frame's budget.
        for (var frame = 0; frame < 3; frame++)
            _dispatcher.Drain();

        Assert.True(ran);
        Assert.Single(log.Errors);
        Assert.Equal("told", (await Assert.ThrowsAsync<InvalidOperationException>(() => awaited)).Message);
    }

    [Fact]
    public void A_long_queue_is_spread_over_frames()
    {
        var ran = 0;
        for (var i = 0; i < 10; i++)
        {
            _dispatcher.Enqueue(() =>
            {
                SpinWait.SpinUntil(() => false, 4);
                ran++;
            });
        }

        _dispatcher.Drain();

        Assert.InRange(ran, 1, 3);
    }

    [Fact]
    public void What_follows_from_an_action_can_be_had_at_once_but_never_without_end()
    {
        var (followers, rounds) = (0, 0);
        _dispatcher.Enqueue(() => _dispatcher.Enqueue(() => _dispatcher.Enqueue(() => followers++)));
        _dispatcher.DrainAll();
        Assert.Equal(1, followers);

        _dispatcher.Enqueue(Again);
        _dispatcher.DrainAll();

        Assert.True(rounds > 1 && _dispatcher.HasWork);

        void Again()
        {
            rounds++;
            _dispatcher.Enqueue(Again);
        }
    }
}
