using Engine.Objects;
using Foundation.Services;
using Foundation.Time;

namespace Engine.Widgets;

/// <summary>
/// For what appears under the pointer after a click, such as the next step or the next purchase. It can't be used for a moment, so that the
/// second click of a double click doesn't hit it.
/// </summary>
public sealed partial class TimeToRead : Component
{
    /// <summary>Real seconds. Takes longer where the player didn't ask for it.</summary>
    public double Seconds { get; init; } = 0.4;

    [Service] private Clock? _clock;
    private double _endsAt;

    public bool IsOver => !(_clock?.RealTime < _endsAt);

    /// <summary>Whether a part of the screen, and all that it stands on, has been there for long enough.</summary>
    public static bool IsOverFor(SceneObject? part)
    {
        while (part is not null && part.Get<TimeToRead>() is not { IsOver: false })
            part = part.Parent;

        return part is null;
    }

    /// <summary>Starts the time again, for a widget that now stands for something else.</summary>
    /// <param name="seconds">Where it costs much to have overlooked it.</param>
    public void Begin(double? seconds = null) => _endsAt = (_clock?.RealTime ?? 0) + (seconds ?? Seconds);

    protected override void WhenEnabled() => Begin();
}
