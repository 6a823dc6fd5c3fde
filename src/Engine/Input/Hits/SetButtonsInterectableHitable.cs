using Engine.Input.Detectors;

namespace Engine.Input.Hits;

/// <summary>Makes buttons usable, or not.</summary>
public class SetButtonsInterectableHitable : BaseButtonsHittable
{
    public bool TargetState { get; set; }

    public override void Hit(DetectedData? data = null)
    {
        foreach (var button in Buttons ?? [])
            button.Interactable = TargetState;
    }
}
