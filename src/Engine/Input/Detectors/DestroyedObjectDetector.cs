using Engine.Objects.Creation;

namespace Engine.Input.Detectors;

/// <summary>Notices that an object is given back or destroyed.</summary>
public sealed class DestroyedObjectDetector : BaseDetector
{
    public required BaseObjectDestroyer Destroyer { get; set; }

    public override void Detect() => Detect(null);

    protected override void WhenEnabled() => Destroyer.OnDestroyed += Detect;

    protected override void WhenDisabled() => Destroyer.OnDestroyed -= Detect;
}
