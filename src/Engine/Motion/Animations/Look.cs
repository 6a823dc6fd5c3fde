using System.Numerics;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Values;

namespace Engine.Motion.Animations;

/// <summary>How an object and all below it look at a moment: places, sizes, opacity and colours.</summary>
internal sealed class Look
{
    private readonly List<Part> _parts = [];

    public Look(SceneObject root) => Remember(root);

    public void Restore()
    {
        foreach (var part in _parts)
        {
            if (part.Of.IsAlive)
                part.Restore();
        }
    }

    private void Remember(SceneObject of)
    {
        _parts.Add(new Part(
            of, of.LocalPosition, of.LocalRotation, of.LocalScale, of.Mirrored, (of as Widget)?.Alpha, (of as ITinted)?.Tint));
        foreach (var child in of.Children)
            Remember(child);
    }

    private readonly record struct Part(
        SceneObject Of, Vector3 Position, float Rotation, Vector2 Scale, bool Mirrored, float? Alpha, Colour? Tint)
    {
        public void Restore()
        {
            Of.LocalPosition = Position;
            Of.LocalRotation = Rotation;
            Of.LocalScale = Scale;
            Of.Mirrored = Mirrored;
            if (Alpha is { } alpha)
                ((Widget)Of).Alpha = alpha;
            if (Tint is { } tint)
                ((ITinted)Of).Tint = tint;
        }
    }
}
