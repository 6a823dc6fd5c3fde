using System.Numerics;
using Engine.Objects;

namespace Engine.Motion;

/// <summary>Movements that many things in the game share.</summary>
public static class TweenShortcutExtensions
{
    extension(Tweens tweens)
    {
        /// <summary>In an arc: sideways at once, up or down late.</summary>
        public Tween MoveArcTween(SceneObject target, Vector2 end, double seconds)
        {
            tweens.MoveX(target, end.X, seconds);
            return tweens.MoveY(target, end.Y, seconds).Ease(Ease.InQuart);
        }

        /// <inheritdoc cref="MoveArcTween"/>
        public Tween LocalMoveArcTween(SceneObject target, Vector2 end, double seconds)
        {
            tweens.MoveLocalX(target, end.X, seconds);
            return tweens.MoveLocalY(target, end.Y, seconds).Ease(Ease.InQuart);
        }

        /// <inheritdoc cref="MoveArcTween"/>
        /// <param name="speed">Units a second, in each direction by itself.</param>
        public Tween MoveArcBySpeed2DTween(SceneObject target, Vector2 end, double speed)
        {
            tweens.MoveX(target, end.X, Math.Abs(end.X - target.Position.X) / speed);
            return tweens.MoveY(target, end.Y, Math.Abs(end.Y - target.Position.Y) / speed).Ease(Ease.InQuart);
        }

        /// <summary>A faint tremble of two seconds.</summary>
        public Tween ShakeStandard(SceneObject target) => tweens.ShakeScale(target, 2, new Vector2(0.015f));

        public Tween Shake(SceneObject target, float strength, double seconds = 1, Ease ease = Ease.InBack) =>
            tweens.ShakeScale(target, seconds, new Vector2(strength)).Ease(ease);

        /// <summary>Grows from nothing.</summary>
        public Tween ZeroScaleTween(SceneObject target, Vector2 end, double seconds)
        {
            target.LocalScale = Vector2.Zero;
            return tweens.Scale(target, end, seconds);
        }
    }
}
