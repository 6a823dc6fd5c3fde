using Foundation.Storage;

namespace Foundation.Tests.Storage;

public sealed class WorkQueueTests
{
    private static CancellationToken Always => TestContext.Current.CancellationToken;

    [Fact]
    public async Task Work_after_a_cancelled_piece_does_not_begin_too_early()
    {
        var queue = new WorkQueue();
        using var goOn = new ManualResetEventSlim();
        using var calledOff = new CancellationTokenSource();
        var written = "";

        var first = queue.Run(() =>
        {
            goOn.Wait(Always);
            return written += "first ";
        }, Always);
        var second = queue.Run(() => written += "second ", calledOff.Token);
        var third = queue.Run(() => written += "third", Always);
        calledOff.Cancel();
        goOn.Set();

        await first;
        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => second);
        Assert.Equal("first third", await third);
    }

    [Fact]
    public async Task Work_that_fails_stops_only_itself()
    {
        var queue = new WorkQueue();

        var broken = queue.Run<int>(() => throw new IOException("full"), Always);

        Assert.Equal(1, await queue.Run(() => 1, Always));
        Assert.Equal("full", (await Assert.ThrowsAsync<IOException>(() => broken)).Message);
    }

    [Fact]
    public async Task Work_that_is_done_keeps_nothing_in_memory()
    {
        var queue = new WorkQueue();
        var world = await Save(queue);

        // The thread that did the work may hold the object for another moment.
        for (var i = 0; i < 100 && world.IsAlive; i++)
        {
            await Task.Yield();
            GC.Collect();
        }

        Assert.False(world.IsAlive);
        GC.KeepAlive(queue);
    }

    private static async Task<WeakReference> Save(WorkQueue queue)
    {
        var world = new object();
        await queue.Run(world.GetHashCode, Always);
        return new WeakReference(world);
    }
}
