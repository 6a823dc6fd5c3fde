using Engine.Objects;
using Foundation.Time;

namespace Engine.Widgets.Helpers;

/// <summary>Turns its object steadily, at the speed of the game.</summary>
public sealed class ObjectRotator : Component
{
    private Clock _clock = null!;

    /// <summary>Degrees a second, counter-clockwise.</summary>
    public float ZSpeed { get; set; }

    public void Construct(Clock clock) => _clock = clock;

    protected override void EachFrame() => Owner.LocalRotation += ZSpeed * _clock.DeltaTime;
}
