namespace Foundation.Time;

/// <summary>Waits for frames of the game on whose main thread the caller runs.</summary>
public static class Frames
{
    public static ValueTask Next(CancellationToken token = default) =>
        FrameTasks.Here.Wait(FrameWait.Kind.NextFrame, 0, null, token);

    /// <summary>Asks the condition once a frame, from the next one on. A condition that holds already costs no frame.</summary>
    public static ValueTask Until(Func<bool> condition, CancellationToken token = default) =>
        condition() ? ValueTask.CompletedTask : FrameTasks.Here.Wait(FrameWait.Kind.Condition, 0, condition, token);
}
