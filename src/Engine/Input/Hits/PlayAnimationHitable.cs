using Engine.Input.Detectors;
using Engine.Motion.Animations;

namespace Engine.Input.Hits;

/// <summary>Starts an animation.</summary>
public sealed class PlayAnimationHitable : BaseHitable
{
    public required BaseAnimation Animation { get; set; }

    public override void Hit(DetectedData? data = null) => Animation.Play();
}
