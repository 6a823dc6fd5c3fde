using Engine.Input.Detectors;
using Engine.Objects;

namespace Engine.Input.Hits;

/// <summary>Switches components on or off.</summary>
public sealed class SetComponentsEnabledStateHitable : BaseHitable
{
    public IReadOnlyList<Component?> Components { get; set; } = [];

    public bool TargetState { get; set; }

    public override void Hit(DetectedData? data = null)
    {
        foreach (var component in Components)
            component?.Enabled = TargetState;
    }
}
