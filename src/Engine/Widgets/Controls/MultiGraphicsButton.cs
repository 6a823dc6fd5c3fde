namespace Engine.Widgets;

/// <summary>A button whose icon, frame and label change colour together.</summary>
public sealed class MultiGraphicsButton : Button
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
