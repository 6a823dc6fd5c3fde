using System.Numerics;
using Foundation.Values;

namespace Engine.Objects;

/// <summary>Small movements of scene objects over the flat map.</summary>
public static class TransformExtensions
{
    /// <summary>The angle of something that faces this way, in degrees.</summary>
    public static float LookAngle(this Vector3 direction) => float.RadiansToDegrees(MathF.Atan2(direction.Y, direction.X));

    /// <summary>The distance on the map, without the depth.</summary>
    public static float DistanceToTarget(this SceneObject from, Vector3 place) =>
        Vector2.Distance(new Vector2(from.Position.X, from.Position.Y), new Vector2(place.X, place.Y));

    /// <inheritdoc cref="DistanceToTarget(SceneObject, Vector3)"/>
    public static float DistanceToTarget(this SceneObject from, SceneObject target) => from.DistanceToTarget(target.Position);

    /// <summary>Moves an object, but never out of the bounds.</summary>
    public static void ClampTranslate(this SceneObject target, Vector3 way, Vector3Range2 bounds) =>
        target.Position = bounds.Clamp(target.Position + way);

    /// <summary>Turns an object towards where it moves, by at most so many degrees. One that stands still keeps its angle.</summary>
    public static void RotationToMoveDirection(this SceneObject target, Vector3 way, float step)
    {
        if (way.X != 0 || way.Y != 0)
            target.Rotation += Math.Clamp(MathF.IEEERemainder(way.LookAngle() - target.Rotation, 360), -step, step);
    }

    /// <summary>Puts an object exactly where its parent is.</summary>
    public static void ResetLocalTransform(this SceneObject target) =>
        (target.LocalPosition, target.LocalRotation, target.LocalScale) = (Vector3.Zero, 0, Vector2.One);
}
