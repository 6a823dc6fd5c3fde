namespace Engine.Motion;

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
        base.Begin();
        if (IsRelative)
            _end = (Blend<TValue>.Add ?? throw new NotSupportedException($"No {typeof(TValue).Name} is relative to another."))(From, _end);
    }

    protected override TValue At(float share) => share == 1 ? _end : _between!(From, _end, share);

    internal override void Release()
    {
        _end = default!;
        base.Release();
    }
}
