using Engine.Objects;
using Foundation.Time;

namespace Engine.Widgets;

/// <summary>
/// For small things that appear without the player's doing, such as news. Until he can have seen them, his clicks go to what lay there before.
/// </summary>
public sealed class ComesUnasked : Component
{
    public const float SecondsToSee = 0.3f;

    protected override void WhenEnabled() => LetSee((Widget)Owner).Forget();

    protected override void WhenDisabled() => ((Widget)Owner).IsPassedThrough = false;

    private static async Task LetSee(Widget widget)
    {
        widget.IsPassedThrough = true;
        await Delay.Real(SecondsToSee, widget.WhileEnabled);
        widget.IsPassedThrough = false;
    }
}
