using Engine.Input.Detectors;
using Engine.Motion.Animations;

namespace Engine.Input.Hits;

/// <summary>Starts a movement.</summary>
public sealed class PlayTweenAnimationHitable : BaseHitable
{
    public required BaseTweenAnimation Animation { get; set; }

    public override void Hit(DetectedData? data = null) => Animation.Play();
}
