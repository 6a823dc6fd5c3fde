using Engine.Objects.Creation;

namespace Engine.Input.Detectors;

/// <summary>Notices that an object begins its ending.</summary>
public sealed class StartDieObjectDetector : BaseDetector
{
    public required BaseDieable Dieable { get; set; }

    public override void Detect() => Detect(null);

    protected override void WhenEnabled() => Dieable.OnStartedDie += Detect;

    protected override void WhenDisabled() => Dieable.OnStartedDie -= Detect;
}
