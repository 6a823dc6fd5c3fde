using Foundation.Services;

namespace Foundation.Time;

/// <summary>
/// The part of a frame that needs no picture: clocks, then the tasks that wait for this frame, then the queue of other threads.
/// A test moves a whole world with it alone.
/// </summary>
public sealed class MainLoop
{
    public Clock Clock { get; } = new();

    public FrameTasks Tasks { get; }

    public MainThreadDispatcher Dispatcher { get; } = new();

    public MainLoop() => Tasks = new FrameTasks(Clock);

    /// <summary>Makes the calling thread the main thread of this game until the returned value is disposed.</summary>
    public Entered Enter()
    {
        var before = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(Tasks);
        return new Entered(before);
    }

    public void Step(double realSeconds)
    {
        using var _ = Enter();
        Clock.Advance(realSeconds);
        Tasks.Drain();
        Dispatcher.Drain();
    }

    public readonly struct Entered(SynchronizationContext? before) : IDisposable
    {
        public void Dispose() => SynchronizationContext.SetSynchronizationContext(before);
    }
}
