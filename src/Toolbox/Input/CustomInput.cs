using Engine.Input;
using Engine.Objects;
using Foundation.Services;

namespace Toolbox.Input;

/// <summary>Makes the mouse wheel go further, or less far, as long as its object is on.</summary>
public sealed partial class CustomInput : Component
{
    [Service] private Pointer _pointer;

    /// <summary>How many notches one notch counts for.</summary>
    public required float MouseScrollMultiplier { get; init; }

    protected override void WhenEnabled() => _pointer.WheelMultiplier = MouseScrollMultiplier;

    protected override void WhenDisabled() => _pointer.WheelMultiplier = 1;
}
