using Foundation.Logging;
using Foundation.Time;

namespace Foundation.Tests.Time;

public class MainLoopTests
{
    private readonly MainLoop _loop = new();
    private readonly List<string> _heard = [];

    [Fact]
    public void A_pause_stops_game_time_but_not_real_time()
    {
        Start(async () =>
        {
            await Delay.Game(0.05);
            _heard.Add("game");
        });
        Start(async () =>
        {
            await Delay.Real(0.05);
            _heard.Add("real");
        });

        _loop.Clock.TimeScale = 0;
        _loop.Step(0.1);
        Assert.Equal(["real"], _heard);

        _loop.Clock.TimeScale = 3;
        _loop.Step(0.02);
        Assert.Equal(["real", "game"], _heard);
    }

    [Fact]
    public void What_was_awaited_ends_the_sleep_between_two_frames()
    {
        var reading = new TaskCompletionSource();
        Start(async () =>
        {
            await reading.Task;
            _heard.Add("read");
        });
        Assert.False(_loop.Tasks.Sleep(1));

        Task.Run(reading.SetResult, TestContext.Current.CancellationToken);
        Assert.True(_loop.Tasks.Sleep(60_000));
        _loop.Step(0);
        Assert.Equal(["read"], _heard);
        Assert.False(_loop.Tasks.Sleep(1));
    }

    [Fact]
    public void A_routine_of_every_frame_runs_once_in_each()
    {
        var frames = 0;
        Start(async () =>
        {
            while (true)
            {
                await Frames.Next();
                frames++;
            }
        });

        _loop.Step(0.01);
        _loop.Step(0.01);

        Assert.Equal(2, frames);
    }

    [Fact]
    public void Waiting_in_every_frame_makes_no_garbage()
    {
        Start(async () =>
        {
            while (true)
                await Frames.Next();
        });

        Assert.Equal(0, Garbage.Of(() => _loop.Step(0.01)));
    }

    [Fact]
    public void A_stall_never_lets_more_than_a_tenth_of_a_second_pass()
    {
        _loop.Step(60);

        Assert.Equal(0.1, _loop.Clock.RealTime, 6);
    }

    [Fact]
    public void A_wait_ends_with_its_owner()
    {
        using var owner = new CancellationTokenSource();
        Start(async () =>
        {
            try
            {
                await Frames.Until(() => false, owner.Token);
            }
            catch (OperationCanceledException)
            {
                _heard.Add("ended");
            }
        });

        _loop.Step(0.01);
        owner.Cancel();
        _loop.Step(0.01);

        Assert.Equal(["ended"], _heard);
    }

    [Fact]
    public async Task Work_of_a_worker_goes_on_in_a_frame()
    {
        var thread = Environment.CurrentManagedThreadId;
        var task = Start(async () =>
        {
            await Task.Run(() => _heard.Add("worked"));
            Assert.IsType<FrameTasks>(SynchronizationContext.Current);
            _heard.Add("back");
        });

        while (!task.IsCompleted)
        {
            _loop.Step(0.01);
            Thread.Yield();
        }

        await task;
        Assert.Equal(["worked", "back"], _heard);
    }

    [Theory]
    [InlineData(0.2, 0)]
    [InlineData(5, 1)]
    public void The_first_of_two_ends_the_wait_and_the_other_one(double answer, int expected)
    {
        var asked = 0;
        var winner = -1;
        Start(async () => winner = await Frames.First(
            TestContext.Current.CancellationToken,
            token => Frames.Until(() => ++asked > 0 && _loop.Clock.RealTime >= answer, token).AsTask(),
            token => Delay.Real(1, token).AsTask()));

        for (var i = 0; i < 20; i++)
            _loop.Step(0.1);

        Assert.Equal(expected, winner);
        Assert.InRange(asked, 2, 13);
    }

    [Fact]
    public void An_awaited_event_waits_for_all_handlers_even_if_one_fails()
    {
        var log = LoggingSystem.Listen();
        Func<string, Task>? built = null;
        built += _ => throw new InvalidOperationException("No room");
        built += async building =>
        {
            await Delay.Real(0.1);
            _heard.Add(building);
        };

        Start(async () =>
        {
            await built.WaitForAll(handler => handler("factory"));
            _heard.Add("done");
        });
        Assert.Empty(_heard);
        _loop.Step(0.1);

        Assert.Equal(["factory", "done"], _heard);
        Assert.Single(log.Errors);
    }

    private Task Start(Func<Task> routine)
    {
        using var _ = _loop.Enter();
        return routine();
    }
}
