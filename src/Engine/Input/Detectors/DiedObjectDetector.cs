using Engine.Objects.Creation;

namespace Engine.Input.Detectors;

/// <summary>Notices that an object has played its ending.</summary>
public sealed class DiedObjectDetector : BaseDetector
{
    public required BaseDieable Dieable { get; set; }

    public override void Detect() => Detect(null);

    protected override void WhenEnabled() => Dieable.OnDied += Detect;

    protected override void WhenDisabled() => Dieable.OnDied -= Detect;
}
