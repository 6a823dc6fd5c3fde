using Engine.Input.Detectors;

namespace Engine.Input.Hits;

/// <summary>Makes buttons that explain themselves by a tooltip usable, or not.</summary>
public sealed class SetDisabledButtonTooltip : BaseButtonsHittable
{
    public bool TargetState { get; set; }

    public override void Hit(DetectedData? data = null)
    {
        foreach (var button in Buttons ?? [])
            button.Interactable = TargetState;
    }
}
