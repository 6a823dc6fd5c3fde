using System.Numerics;
using Engine.Objects;

namespace Engine.Motion;

/// <summary>Movements of scene objects: place, turn and size.</summary>
public static class PlaceTweens
{
    extension(Tweens tweens)
    {
        public Tween MoveX(SceneObject target, float end, double seconds) =>
            tweens.To(target, static o => o.Position.X, static (o, value) => o.Position = o.Position with { X = value }, end, seconds);

        public Tween MoveY(SceneObject target, float end, double seconds) =>
            tweens.To(target, static o => o.Position.Y, static (o, value) => o.Position = o.Position with { Y = value }, end, seconds);

        public Tween MoveLocal(SceneObject target, Vector3 end, double seconds) =>
            tweens.To(target, static o => o.LocalPosition, static (o, value) => o.LocalPosition = value, end, seconds);

        public Tween MoveLocalX(SceneObject target, float end, double seconds) =>
            tweens.To(
                target,
                static o => o.LocalPosition.X,
                static (o, value) => o.LocalPosition = o.LocalPosition with { X = value },
                end,
                seconds);

        public Tween MoveLocalY(SceneObject target, float end, double seconds) =>
            tweens.To(
                target,
                static o => o.LocalPosition.Y,
                static (o, value) => o.LocalPosition = o.LocalPosition with { Y = value },
                end,
                seconds);

        /// <summary>To an angle in the world, the short way round.</summary>
        public Tween Turn(SceneObject target, float degrees, double seconds) =>
            tweens.TurnTo(target, static o => o.Rotation, static (o, value) => o.Rotation = value, degrees, seconds);

        /// <inheritdoc cref="Turn"/>
        public Tween TurnLocal(SceneObject target, float degrees, double seconds) =>
            tweens.TurnTo(target, static o => o.LocalRotation, static (o, value) => o.LocalRotation = value, degrees, seconds);

        public Tween Scale(SceneObject target, float end, double seconds) => tweens.Scale(target, new Vector2(end), seconds);

        public Tween Scale(SceneObject target, Vector2 end, double seconds) =>
            tweens.To(target, static o => o.LocalScale, static (o, value) => o.LocalScale = value, end, seconds);

        /// <summary>In a straight line with one arc over it.</summary>
        public Tween Jump(SceneObject target, Vector3 end, float height, double seconds) =>
            tweens.Jump(target, static o => o.Position, static (o, value) => o.Position = value, end, height, seconds);

        /// <summary>Along a smooth curve from the first of the points to the last, at an even pace.</summary>
        /// <param name="reached">Called with the number of each point, the first one included.</param>
        public Tween Follow(SceneObject target, ReadOnlySpan<Vector3> points, double seconds, Action<int>? reached = null) =>
            tweens.Path(target, static o => o.Position, static (o, value) => o.Position = value, points, seconds, reached);

        /// <param name="vibrato">Jolts a second.</param>
        /// <param name="randomness">How many degrees a jolt may leave the line of the one before.</param>
        public Tween ShakePosition(
            SceneObject target, double seconds, Vector2 strength, int vibrato = 10, float randomness = 90, bool fadesOut = true) =>
            tweens.Shake(
                target,
                static o => o.LocalPosition,
                static (o, value) => o.LocalPosition = value,
                strength,
                seconds,
                vibrato,
                randomness,
                fadesOut);

        /// <inheritdoc cref="ShakePosition"/>
        public Tween ShakeScale(
            SceneObject target, double seconds, Vector2 strength, int vibrato = 10, float randomness = 90, bool fadesOut = true) =>
            tweens.Shake(target, ReadScale, WriteScale, strength, seconds, vibrato, randomness, fadesOut);

        /// <summary>Lets the size jump up and swing back.</summary>
        public Tween PunchScale(SceneObject target, Vector2 punch, double seconds, int vibrato = 10, float elasticity = 1) =>
            tweens.Punch(target, ReadScale, WriteScale, punch, seconds, vibrato, elasticity);
    }

    private static readonly Func<SceneObject, Vector3> ReadScale = static o => new Vector3(o.LocalScale, 1);
    private static readonly Action<SceneObject, Vector3> WriteScale = static (o, value) => o.LocalScale = new Vector2(value.X, value.Y);
}
