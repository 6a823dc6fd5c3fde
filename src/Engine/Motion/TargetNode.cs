/*
 * Reads the target's value once through a delegate when the tween begins, then writes what the
 * subclass computes for each eased share, so Aim must supply target and delegates before the first
 * Seek.
 */
using Foundation.Services;

namespace Engine.Motion;

/// <summary>Moves one value of one target, from where it stands when its turn comes.</summary>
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
        // Comes last because it hands the node back for reuse, with its fields already cleared.
        base.Release();
    }

    protected override void Begin() => From = _read!(_on!);

    protected override void Apply(float share) => _write!(_on!, At(share));

    protected abstract TValue At(float share);
}
