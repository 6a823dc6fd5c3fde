using Engine.Objects;

namespace Engine.Widgets.Helpers;

/// <summary>Keeps its object turned towards another one.</summary>
public sealed class TestRotating : Component
{
    public required SceneObject RotateTo { get; set; }

    protected override void EachFrame() => Owner.Rotation = (RotateTo.Position - Owner.Position).LookAngle();
}
