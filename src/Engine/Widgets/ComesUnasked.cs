using Engine.Objects;
using Foundation.Time;

namespace Engine.Widgets;

/// <summary>
/// For small things that appear by themselves, such as news. For the first <see cref="SecondsToSee"/> seconds, clicks go to what lies below
/// them.
/// </summary>
public sealed class ComesUnasked : Component
{
    /// <summary>Real seconds. A player who is about to click needs as long to notice the change and stop.</summary>
    public const float SecondsToSee = 0.6f;

    protected override void WhenEnabled() => LetSee((Widget)Owner).Forget();

    protected override void WhenDisabled() => ((Widget)Owner).IsPassedThrough = false;

    private static async Task LetSee(Widget widget)
    {
        widget.IsPassedThrough = true;
        await Delay.Real(SecondsToSee, widget.WhileEnabled);
        widget.IsPassedThrough = false;
    }
}
