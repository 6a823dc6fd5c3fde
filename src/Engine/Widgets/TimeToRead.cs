using Engine.Objects;
using Foundation.Time;

namespace Engine.Widgets;

/// <summary>
/// For what comes under the pointer by a click of the player, such as the next step or the next purchase. Whoever clicked twice didn't mean
/// it: nothing on it can be used before he can have read it.
/// </summary>
public sealed class TimeToRead : Component
{
    /// <summary>More where nobody has asked for it: whoever is busy elsewhere needs a moment to notice.</summary>
    public double Seconds { get; init; } = 0.4;

    private Clock? _clock;
    private double _endsAt;

    public bool IsOver => !(_clock?.RealTime < _endsAt);

    /// <summary>Whether a part of the screen, and all that it stands on, has been there for long enough.</summary>
    public static bool IsOverFor(SceneObject? part)
    {
        while (part is not null && part.Get<TimeToRead>() is not { IsOver: false })
            part = part.Parent;

        return part is null;
    }

    public void Construct(Clock clock) => _clock = clock;

    /// <summary>Call it when the same widget stands for something else from now on.</summary>
    /// <param name="seconds">Where it costs much to have overlooked it.</param>
    public void Begin(double? seconds = null) => _endsAt = (_clock?.RealTime ?? 0) + (seconds ?? Seconds);

    protected override void WhenEnabled() => Begin();
}
