using Engine.Objects;
using Foundation.Services;
using Foundation.Time;

namespace Engine.Widgets;

/// <summary>
/// Guards against clicks that were meant for something else: its widget can't be used for a moment after it has appeared or changed. The
/// next step or purchase needs it, or the second click of a double click would hit it.
/// </summary>
public sealed partial class ClickGuard : Component
{
    /// <summary>Real seconds for what appears by itself: a player who is about to click needs as long to notice it and stop.</summary>
    public const double SecondsToSee = 0.6;

    /// <summary>Real seconds for what appears after a click.</summary>
    public double Seconds { get; init; } = 0.4;

    /// <summary>
    /// For small things that appear by themselves, such as news: for <see cref="SecondsToSee"/>, clicks go to what lies below them.
    /// </summary>
    public bool IsUnasked { get; init; }

    [Service] private Clock? _clock;
    private double _endsAt;

    public bool IsOver => !(_clock?.RealTime < _endsAt);

    /// <summary>Whether a part of the screen, and all that it stands on, has been there for long enough.</summary>
    public static bool IsOverFor(SceneObject? part)
    {
        while (part is not null && part.Get<ClickGuard>() is not { IsOver: false })
            part = part.Parent;

        return part is null;
    }

    /// <summary>Starts the time again, for a widget that now stands for something else.</summary>
    public void Begin() => _endsAt = (_clock?.RealTime ?? 0) + (IsUnasked ? SecondsToSee : Seconds);

    protected override void WhenEnabled()
    {
        Begin();
        if (IsUnasked)
            LetThrough((Widget)Owner).Forget();
    }

    protected override void WhenDisabled()
    {
        if (IsUnasked)
            ((Widget)Owner).IsPassedThrough = false;
    }

    private async Task LetThrough(Widget widget)
    {
        widget.IsPassedThrough = true;
        await Frames.Until(() => IsOver, widget.WhileEnabled);
        widget.IsPassedThrough = false;
    }
}
