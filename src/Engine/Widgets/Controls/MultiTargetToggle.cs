namespace Engine.Widgets;

/// <summary>A toggle whose icon, frame and label change colour together.</summary>
public sealed class MultiTargetToggle : Toggle
{
    private MultiTargetGraphics? _subTargetGraphics;

    /// <summary>Null leaves the graphics as they are.</summary>
    public StateColours? Colours { get; set; } = new();

    protected override void StateChanged(ControlState state, bool instant)
    {
        base.StateChanged(state, instant);
        GraphicsTint.Fade(this, _subTargetGraphics ??= Get<MultiTargetGraphics>(), Colours, state, instant);
    }
}
