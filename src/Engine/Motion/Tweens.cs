using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Objects;
using Foundation.Time;

namespace Engine.Motion;

/// <summary>Runs all animations: of places, sizes, colours, volumes, counters. One frame of them is one <see cref="Step"/>.</summary>
public sealed class Tweens(Clock clock) : IDisposable
{
    private static readonly Func<float, float, float, float> ShortWay = Blends.Angles;

    private readonly List<TweenNode> _running = [];
    private readonly List<Action> _resuming = [];
    private readonly Dictionary<Type, Stack<TweenNode>> _spare = [];
    private double _gameTime = clock.Time;
    private double _realTime = clock.RealTime;
    private uint _shakes;

    /// <summary>How many tweens and sequences are under way.</summary>
    public int Count
    {
        get
        {
            var count = 0;
            foreach (var tween in _running)
            {
                if (!tween.IsEnded && tween.Parent is null)
                    count++;
            }

            return count;
        }
    }

    /// <summary>Moves any value of a target. With <c>static</c> functions it makes no garbage.</summary>
    public Tween To<TTarget, TValue>(
        TTarget target, Func<TTarget, TValue> read, Action<TTarget, TValue> write, TValue end, double seconds)
        where TTarget : class =>
        To(target, read, write, end, seconds, Blend<TValue>.Between);

    /// <summary>A turn to an angle in degrees, the short way round.</summary>
    public Tween TurnTo<TTarget>(TTarget target, Func<TTarget, float> read, Action<TTarget, float> write, float end, double seconds)
        where TTarget : class =>
        To(target, read, write, end, seconds, ShortWay);

    /// <summary>Steps on one time line. Runs at game time and without easing, unless told otherwise.</summary>
    public Tween Sequence() => new(Take<SequenceNode>(0, Ease.Linear));

    /// <summary>Moves all tweens on by this frame. Then the code goes on that awaited an end.</summary>
    public void Step()
    {
        var gameSeconds = clock.Time - _gameTime;
        var realSeconds = clock.RealTime - _realTime;
        (_gameTime, _realTime) = (clock.Time, clock.RealTime);

        // Tweens that start during this call have their first step in the next frame.
        var count = _running.Count;
        for (var i = 0; i < count; i++)
        {
            var tween = _running[i];
            if (tween.IsEnded || tween.Parent is not null)
                continue;

            // Nothing has passed yet since a tween was made in this frame.
            if (tween.BornIn == clock.Frame)
                tween.Step(0, 0);
            else
                tween.Step(gameSeconds, realSeconds);
        }

        ForgetEnded();
        Resume();
    }

    /// <summary>Ends all tweens of a target or with an identifier, where they stand or at their end.</summary>
    /// <returns>How many there were.</returns>
    public int Kill(object targetOrId, bool complete = false) => Kill(new TweenSearch(targetOrId, null), complete);

    /// <summary>Ends all tweens that move something in a subtree, or belong to it, with its hidden objects.</summary>
    public int KillBelow(SceneObject root, bool complete = false) => Kill(new TweenSearch(null, root), complete);

    public void Dispose()
    {
        for (var i = 0; i < _running.Count; i++)
        {
            if (_running[i].Parent is null)
                _running[i].Kill(complete: false);
        }

        ForgetEnded();
        Resume();
    }

    internal Tween Jump(
        SceneObject target, Func<SceneObject, Vector3> read, Action<SceneObject, Vector3> write, Vector3 end, float height, double seconds)
    {
        var node = Aim<JumpNode, SceneObject, Vector3>(target, read, write, seconds, Ease.OutQuad);
        node.To(end, height);
        return new Tween(node);
    }

    internal Tween Path(
        SceneObject target, Func<SceneObject, Vector3> read, Action<SceneObject, Vector3> write,
        ReadOnlySpan<Vector3> points, double seconds, Action<int>? reached)
    {
        var node = Aim<PathNode, SceneObject, Vector3>(target, read, write, seconds, Ease.Linear);
        node.Along(points, reached);
        return new Tween(node);
    }

    internal Tween Shake(
        SceneObject target, Func<SceneObject, Vector3> read, Action<SceneObject, Vector3> write,
        Vector2 strength, double seconds, int vibrato, float randomness, bool fadesOut)
    {
        var node = Aim<ShakeNode, SceneObject, Vector3>(target, read, write, seconds, Ease.Linear);
        node.By(strength, (int)(vibrato * seconds), randomness, fadesOut, ++_shakes);
        return new Tween(node);
    }

    internal Tween Punch(
        SceneObject target, Func<SceneObject, Vector3> read, Action<SceneObject, Vector3> write,
        Vector2 punch, double seconds, int vibrato, float elasticity)
    {
        var node = Aim<PunchNode, SceneObject, Vector3>(target, read, write, seconds, Ease.Linear);
        node.By(punch, (int)(vibrato * seconds), elasticity);
        return new Tween(node);
    }

    internal TNode Take<TNode>(double seconds, Ease ease)
        where TNode : TweenNode, new()
    {
        var node = _spare.TryGetValue(typeof(TNode), out var spare) && spare.TryPop(out var used) ? (TNode)used : new TNode();
        node.Service = this;
        node.Length = Math.Max(seconds, 0);
        node.Ease = ease;
        node.BornIn = clock.Frame;
        _running.Add(node);
        return node;
    }

    internal void Keep(TweenNode node)
    {
        ref var spare = ref CollectionsMarshal.GetValueRefOrAddDefault(_spare, node.GetType(), out _);
        (spare ??= new Stack<TweenNode>()).Push(node);
    }

    /// <summary>Continues the code that awaits the tween, after all movements of this frame.</summary>
    internal void LetGo(ref Action? waiting)
    {
        if (waiting is null)
            return;

        _resuming.Add(waiting);
        waiting = null;
    }

    private Tween To<TTarget, TValue>(
        TTarget target, Func<TTarget, TValue> read, Action<TTarget, TValue> write, TValue end, double seconds,
        Func<TValue, TValue, float, TValue> between)
        where TTarget : class
    {
        var node = Aim<ValueNode<TTarget, TValue>, TTarget, TValue>(target, read, write, seconds, Ease.OutQuad);
        node.To(end, between);
        return new Tween(node);
    }

    private TNode Aim<TNode, TTarget, TValue>(
        TTarget target, Func<TTarget, TValue> read, Action<TTarget, TValue> write, double seconds, Ease ease)
        where TNode : TargetNode<TTarget, TValue>, new()
        where TTarget : class
    {
        var node = Take<TNode>(seconds, ease);
        node.Aim(target, read, write);
        return node;
    }

    private int Kill(TweenSearch search, bool complete)
    {
        var found = 0;
        for (var i = 0; i < _running.Count; i++)
        {
            if (_running[i].Parent is null)
                found += _running[i].KillWhere(search, complete);
        }

        return found;
    }

    private void ForgetEnded()
    {
        // Steps of a sequence belong to the sequence. They leave first, since it takes them along when it is released below, and they may
        // soon be used again.
        _running.RemoveAll(static tween => tween.Parent is not null);
        var kept = 0;
        for (var i = 0; i < _running.Count; i++)
        {
            var tween = _running[i];
            if (tween.IsEnded)
                tween.Release();
            else
                _running[kept++] = tween;
        }

        _running.RemoveRange(kept, _running.Count - kept);
    }

    private void Resume()
    {
        for (var i = 0; i < _resuming.Count; i++)
            TweenNode.Call(_resuming[i]);

        _resuming.Clear();
    }
}

/// <summary>Which tweens to end: those of one target or identifier, or all that concern a subtree.</summary>
internal readonly record struct TweenSearch(object? Key, SceneObject? Subtree)
{
    internal bool Matches(TweenNode tween) => Subtree is null
        ? ReferenceEquals(tween.Target, Key) || Equals(tween.Id, Key)
        : IsBelow(tween.Target) || IsBelow(tween.Owner);

    private bool IsBelow(object? thing)
    {
        for (var place = thing as SceneObject ?? (thing as Component)?.Owner; place is not null; place = place.Parent)
        {
            if (place == Subtree)
                return true;
        }

        return false;
    }
}
