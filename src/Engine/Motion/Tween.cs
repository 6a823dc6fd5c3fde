using System.Runtime.CompilerServices;
using Engine.Objects;
using Foundation.Services;

namespace Engine.Motion;

/// <summary>
/// The handle of a running movement, or of a sequence of them. It stays valid: a finished tween, and <c>default</c>, count as finished.
/// Calls for a tween inside a sequence act on the whole sequence.
/// </summary>
public readonly record struct Tween
{
    private readonly TweenNode? _node;
    private readonly int _life;

    internal Tween(TweenNode node)
    {
        _node = node;
        _life = node.Life;
    }

    public bool IsActive => Root is not null;

    /// <summary>Whether it stands at its end. Only one inside a sequence outlives that moment.</summary>
    public bool IsComplete => Node?.IsDone != false;

    /// <summary>Seconds of its own time since the start, all rounds together.</summary>
    public double Elapsed => Root?.Elapsed ?? 0;

    /// <summary>Seconds that it lasts, all rounds together.</summary>
    public double Length => Root?.FullLength ?? 0;

    /// <summary>How fast its time runs, 1 being normal.</summary>
    public double Speed => Root?.Speed ?? 0;

    internal TweenNode? Node => _node is not null && _node.Life == _life && !_node.IsEnded ? _node : null;

    internal TweenNode? Root => Node?.Root;

    public Tween Ease(Ease ease)
    {
        if (Node is { } node)
            (node.Ease, node.Curve) = (ease, null);

        return this;
    }

    public Tween Ease(Curve curve)
    {
        Node?.Curve = curve;
        return this;
    }

    /// <summary>Moves by the given value from where it starts, not to it.</summary>
    public Tween Relative()
    {
        Node?.IsRelative = true;
        return this;
    }

    /// <param name="count">Below 0 it repeats until it is stopped.</param>
    public Tween Loops(int count, LoopType type = LoopType.Restart)
    {
        if (Node is { } node)
            (node.Loops, node.LoopType) = (count < 0 ? int.MaxValue : Math.Max(count, 1), type);

        return this;
    }

    /// <summary>Goes on in a pause and ignores the speed of the game. Inside a sequence the sequence decides.</summary>
    public Tween InRealTime(bool realTime = true)
    {
        Node?.InRealTime = realTime;
        return this;
    }

    /// <summary>A speed of its own, which can change on the way: a ship that gets a better engine.</summary>
    public Tween AtSpeed(double speed)
    {
        Root?.Speed = Math.Max(speed, 0);
        return this;
    }

    /// <summary>Makes it end with its owner.</summary>
    public Tween Link(IMortal? owner)
    {
        Node?.Owner = owner;
        return this;
    }

    /// <summary>Makes it end when its owner is switched off.</summary>
    public Tween LinkOnDisable(SceneObject? owner) => owner is null ? this : Until(owner.WhileEnabled);

    /// <summary>Makes it end where it stands once the token is cancelled.</summary>
    public Tween Until(CancellationToken token)
    {
        Node?.Token = token;
        return this;
    }

    /// <summary>What <see cref="Tweens.Kill"/> finds it by, beside the thing that it moves.</summary>
    public Tween WithId(object id)
    {
        Node?.Id = id;
        return this;
    }

    public Tween WithTarget(object target)
    {
        Node?.Target = target;
        return this;
    }

    public Tween OnStart(Action call)
    {
        Node?.Started += call;
        return this;
    }

    public Tween OnComplete(Action call)
    {
        Node?.Completed += call;
        return this;
    }

    /// <summary>The last call of every tween, whether it came to its end or not.</summary>
    public Tween OnKill(Action call)
    {
        Node?.Killed += call;
        return this;
    }

    /// <summary>Adds a step after all that the sequence holds so far. A finished tween adds nothing.</summary>
    public Tween Append(Tween step) => Insert(Sequence.Length, step);

    /// <summary>Adds a step that starts together with the last one.</summary>
    public Tween Join(Tween step) => Insert(Sequence.LastStart, step);

    public Tween Insert(double at, Tween step)
    {
        if (step.Root is { } root)
            Sequence.Insert(at, root);

        return this;
    }

    /// <summary>Adds an empty time to the end of the sequence.</summary>
    public Tween AppendPause(double seconds)
    {
        Sequence.Lengthen(seconds);
        return this;
    }

    public Tween AppendCall(Action call) => InsertCall(Sequence.Length, call);

    /// <summary>Calls when the sequence passes this time on its way forward.</summary>
    public Tween InsertCall(double at, Action call)
    {
        var sequence = Sequence;
        sequence.Insert(at, sequence.Service!.Take<CallNode>(0, Motion.Ease.Linear).With(call));
        return this;
    }

    /// <summary>Ends it where it stands, or at its end.</summary>
    public void Kill(bool complete = false) => Root?.Kill(complete);

    /// <summary>Sets the end values at once, with all calls on the way. An endless one finishes its round.</summary>
    public void Complete() => Root?.Kill(complete: true);

    /// <summary>Jumps to this time since its start.</summary>
    public Tween GoTo(double seconds)
    {
        Root?.GoTo(seconds);
        return this;
    }

    /// <summary>To await its end, also an early one. The code goes on in the same frame, after all movements.</summary>
    public TweenAwaiter Finished => new(this);

    /// <summary>For waiting on several at once.</summary>
    public async Task AsTask() => await Finished;

    private SequenceNode Sequence => Node as SequenceNode
        ?? throw new InvalidOperationException("Only a running sequence takes steps. Begin it with Tweens.Sequence().");
}

/// <summary>How a tween that repeats gets back to its start.</summary>
public enum LoopType
{
    /// <summary>It jumps there.</summary>
    Restart,

    /// <summary>Every second round runs backwards.</summary>
    BackAndForth,
}

/// <summary>
/// Allows to await the end of a <see cref="Tween"/>. The tween itself can't be awaited, since starting one without an await would then give
/// a warning.
/// </summary>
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
