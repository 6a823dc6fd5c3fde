using Engine.Input;
using Engine.Objects;

namespace Toolbox.Input;

/// <summary>Makes the mouse wheel go further, or less far, as long as its object is on.</summary>
public sealed class CustomInput : Component
{
    private Pointer _pointer = null!;

    /// <summary>How many notches one notch counts for.</summary>
    public required float MouseScrollMultiplier { get; init; }

    public void Construct(Pointer pointer) => _pointer = pointer;

    protected override void WhenEnabled() => _pointer.WheelMultiplier = MouseScrollMultiplier;

    protected override void WhenDisabled() => _pointer.WheelMultiplier = 1;
}
