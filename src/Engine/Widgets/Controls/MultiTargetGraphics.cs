using Engine.Objects;

namespace Engine.Widgets;

/// <summary>The pictures and texts that change their colour together with the control on the same object.</summary>
public sealed class MultiTargetGraphics : Component
{
    public IReadOnlyList<ITinted> TargetGraphics { get; set; } = [];
}
