namespace Engine.Widgets;

/// <summary>A bar that shows how far something has come. Whatever works with a slider works with it.</summary>
public sealed class ProgressBar : Slider
{
    public ProgressBar() => CatchesPointer = false;

    protected override bool HasKnob => false;
}
