using Engine.Objects;
using Foundation.Time;

namespace Engine.Widgets;

/// <summary>
/// For small things that appear without the player's doing, such as news. Until he can have seen them, his clicks go to what lay there
/// before.
/// </summary>
public sealed class ComesUnasked : Component
{
    /// <summary>Whoever is about to click needs half a second to notice what has come, and to hold his finger back.</summary>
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
