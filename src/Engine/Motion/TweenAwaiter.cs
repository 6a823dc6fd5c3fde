using System.Runtime.CompilerServices;

namespace Engine.Motion;

/// <summary>Lets code await the end of a <see cref="Tween"/>. The tween itself can't be awaited, or starting one in passing would look like a slip.</summary>
public readonly struct TweenAwaiter(Tween tween) : ICriticalNotifyCompletion
{
    public bool IsCompleted => tween.IsComplete;

    public TweenAwaiter GetAwaiter() => this;

    public void GetResult()
    {
    }

    public void OnCompleted(Action continuation) => UnsafeOnCompleted(continuation);

    public void UnsafeOnCompleted(Action continuation)
    {
        if (tween.Node is { } node)
            node.Waiting += continuation;
        else
            continuation();
    }
}
