using System.Numerics;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Logging;

namespace Engine.Motion;

/// <summary>Ties tweens to the life of a component's object.</summary>
public static class TweenExtensions
{
    /// <summary>Makes the tween end when the object is destroyed.</summary>
    public static Tween Link(this Tween tween, Component? owner) => owner is null ? tween : tween.Link(owner.Owner);

    /// <summary>Makes the tween end when the object is switched off.</summary>
    public static Tween LinkOnDisable(this Tween tween, Component? owner) => tween.LinkOnDisable(owner?.Owner);

    /// <summary>Ends every tween of the component's object and of all below it, hidden ones included.</summary>
    public static void KillAllTweensInHierarchy(this Component? component, bool complete = false)
    {
        if (component?.Owner is { Scene.Container: { } services } owner)
            services.Find<Tweens>()?.KillBelow(owner, complete);
    }
}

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

        /// <summary>Types a text in, letter by letter.</summary>
        /// <param name="scrambleLetters">Letters that stand in random order for the part of the text that isn't shown yet.</param>
        public Tween TextTween(Label target, string? end, double seconds = 1, string scrambleLetters = "")
        {
            if (end is null)
                LoggingSystem.LogWarning($"'{target}' has no text to type in and stays empty.", LogChannel.UI);

            var typed = new TypedText(end ?? "", scrambleLetters);
            target.Text = "";
            return tweens.To(target, static _ => 0, (label, count) => label.Text = typed.Show(count), typed.Length, seconds);
        }

        /// <summary>Turns towards a place on the map.</summary>
        public Tween LookYTween(SceneObject target, Vector3 place, double seconds) =>
            tweens.Turn(target, (place - target.Position).LookAngle(), seconds);

        /// <inheritdoc cref="LookYTween(Tweens, SceneObject, Vector3, double)"/>
        public Tween LookYTween(SceneObject target, SceneObject other, double seconds) =>
            tweens.LookYTween(target, other.Position, seconds);

        /// <summary>Lets a picture appear bit by bit, from nothing.</summary>
        public Tween ZeroFillAmountTween(Image target, float end, double seconds)
        {
            target.Fill = 0;
            return tweens.Fill(target, end, seconds);
        }

        /// <summary>Lets a picture appear out of the air.</summary>
        public Tween ZeroFadeTween(Image target, float end, double seconds)
        {
            target.Tint = target.Tint.WithOpacity(0);
            return tweens.FadeTint(target, end, seconds);
        }
    }
}
