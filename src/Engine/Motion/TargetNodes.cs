/*
 * Holds the tween nodes that drive one value of a target. TweenNode calls Begin once per use,
 * which stores the value read as From, then Apply with an eased share, which writes what At
 * returns. Each subclass supplies the path: a blend, an arc, a damped swing or a seeded shake.
 * Nodes are reused, so Aim and the subclass's To or By must both run before the first step.
 */
using System.Numerics;
using Engine.Objects;
using Foundation.Services;

namespace Engine.Motion;

/// <summary>Moves one value of one target, from the value that it has at the start.</summary>
internal abstract class TargetNode<TTarget, TValue> : TweenNode
    where TTarget : class
{
    private TTarget? _on;
    private Func<TTarget, TValue>? _read;
    private Action<TTarget, TValue>? _write;

    protected TValue From { get; private set; } = default!;

    internal void Aim(TTarget on, Func<TTarget, TValue> read, Action<TTarget, TValue> write)
    {
        Target = _on = on;
        // Null when the target is no IMortal; otherwise the node stops moving it once the owner is
        // no longer alive.
        Owner = on as IMortal;
        _read = read;
        _write = write;
    }

    internal override void Release()
    {
        _on = null;
        _read = null;
        _write = null;
        From = default!;
        base.Release();
    }

    protected override void Begin() => From = _read!(_on!);

    protected override void Apply(float share) => _write!(_on!, At(share));

    protected abstract TValue At(float share);
}

/// <summary>Straight to an end value.</summary>
internal sealed class ValueNode<TTarget, TValue> : TargetNode<TTarget, TValue>
    where TTarget : class
{
    private Func<TValue, TValue, float, TValue>? _between;
    private TValue _end = default!;

    internal void To(TValue end, Func<TValue, TValue, float, TValue> between)
    {
        _end = end;
        _between = between;
    }

    protected override void Begin()
    {
        // From has to be read first, as a relative end is added to it. This runs once per use, so
        // later rounds don't add it again.
        base.Begin();
        if (IsRelative)
            _end = (Blend<TValue>.Add ?? throw new NotSupportedException($"No {typeof(TValue).Name} is relative to another."))(From, _end);
    }

    /// <summary>
    /// Returns the end itself at share 1, so rounding in the blend can't leave the value slightly
    /// off.
    /// </summary>
    protected override TValue At(float share) => share == 1 ? _end : _between!(From, _end, share);

    internal override void Release()
    {
        _end = default!;
        base.Release();
    }
}

/// <summary>A straight line with one arc in y over it.</summary>
internal sealed class JumpNode : TargetNode<SceneObject, Vector3>
{
    private Vector3 _end;
    private float _height;

    internal void To(Vector3 end, float height) => (_end, _height) = (end, height);

    protected override Vector3 At(float share)
    {
        var point = share == 1 ? _end : Vector3.Lerp(From, _end, share);
        // The factor 4 makes the arc peak at _height: at share 0.5, 4 * 0.5 * 0.5 is 1.
        point.Y += _height * 4 * share * (1 - share);
        return point;
    }
}

/// <summary>Pushes a value away and lets it swing back, less each time.</summary>
internal sealed class PunchNode : TargetNode<SceneObject, Vector3>
{
    private Vector2 _punch;
    private int _swings;
    private float _elasticity;

    internal void By(Vector2 punch, int swings, float elasticity) =>
        (_punch, _swings, _elasticity) = (punch, Math.Max(swings, 1), elasticity);

    protected override Vector3 At(float share)
    {
        // With 2 swings, share 0.25 gives 1 * 0.75 and share 0.75 gives -1 * 0.25, before
        // elasticity scales the negative one.
        var swing = share is <= 0 or >= 1 ? 0 : MathF.Sin(share * _swings * MathF.PI) * (1 - share);
        if (swing < 0)
            swing *= _elasticity;

        return From + new Vector3(_punch * swing, 0);
    }
}

/// <summary>Shakes to changing sides, and ends where it began. The same shake always looks the same, for replays.</summary>
internal sealed class ShakeNode : TargetNode<SceneObject, Vector3>
{
    private Vector2 _strength;
    private int _jolts;
    private float _randomness;
    private bool _fadesOut;
    private uint _seed;

    internal void By(Vector2 strength, int jolts, float randomness, bool fadesOut, uint seed) =>
        (_strength, _jolts, _randomness, _fadesOut, _seed) = (strength, Math.Max(jolts, 2), randomness, fadesOut, seed);

    protected override Vector3 At(float share)
    {
        var jolts = Math.Clamp(share, 0, 1) * _jolts;
        var jolt = (int)jolts;
        var step = Ease.InOutSine.At(jolts - jolt);
        return From + new Vector3(Vector2.Lerp(Jolt(jolt), Jolt(jolt + 1), step), 0);
    }

    private Vector2 Jolt(int index)
    {
        // Zero at both ends brings the shake back to From, also for jolt + 1 at share 1. The
        // minimum of 2 jolts leaves index 1 to move.
        if (index <= 0 || index >= _jolts)
            return Vector2.Zero;

        // Each jolt goes to the other side, off the straight line by as much as the randomness allows.
        var chance = ((_seed * 2654435761u + (uint)index * 2246822519u) >> 8) / (float)(1 << 24);
        // The chance runs from 0 to below 1, so the offset stays within _randomness degrees either
        // way.
        var angle = float.DegreesToRadians(_seed * 47 % 360 + index * 180 + (chance * 2 - 1) * _randomness);
        // With 4 jolts, indexes 1 to 3 get sizes 0.75, 0.5 and 0.25.
        var size = _fadesOut ? 1 - index / (float)_jolts : 1;
        return new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * _strength * size;
    }
}
