namespace Engine.Motion;

/// <summary>A moment in a sequence at which code is called.</summary>
internal sealed class CallNode : TweenNode
{
    private Action? _call;

    internal CallNode With(Action call)
    {
        _call = call;
        return this;
    }

    internal override void Release()
    {
        _call = null;
        base.Release();
    }

    protected override void Begin()
    {
    }

    protected override void Apply(float share)
    {
    }

    protected override void Play(int loop, double time) => Call(_call);

    protected override void PlayBack()
    {
    }
}
