using Engine.Widgets;

namespace Engine.Input.Detectors;

/// <summary>Notices the clicks of a button.</summary>
public sealed class ButtonClickDetector : BaseDetector
{
    public required Button Button { get; set; }

    public override void Detect() => Detect(null);

    protected override void WhenStarted() => Button.OnClick += Detect;

    protected override void WhenDestroyed() => Button.OnClick -= Detect;
}
