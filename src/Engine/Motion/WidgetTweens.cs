using System.Globalization;
using System.Numerics;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Values;

namespace Engine.Motion;

/// <summary>Movements of what the player reads and presses: opacity, colour, place on the screen, bars and numbers.</summary>
public static class WidgetTweens
{
    extension(Tweens tweens)
    {
        /// <summary>The opacity of a widget with everything below it.</summary>
        public Tween Fade(Widget target, float alpha, double seconds) =>
            tweens.To(target, static w => w.Alpha, static (w, value) => w.Alpha = value, alpha, seconds);

        /// <summary>The opacity of all that is seen below an object, such as the sprites of a mark on the map.</summary>
        public Tween FadeAll(SceneObject target, float alpha, double seconds)
        {
            if (target is Widget whole)
                return tweens.Fade(whole, alpha, seconds);

            var all = tweens.Sequence().WithTarget(target).Link(target);
            foreach (var child in target.Children)
                all.Insert(0, tweens.FadeAll(child, alpha, seconds));

            return all;
        }

        /// <summary>The opacity of one picture or text alone.</summary>
        public Tween FadeTint(ITinted target, float alpha, double seconds) =>
            tweens.To(target, static t => t.Tint.Alpha / 255f, static (t, value) => t.Tint = t.Tint.WithOpacity(value), alpha, seconds);

        public Tween Tint(ITinted target, Colour colour, double seconds) =>
            tweens.To(target, static t => t.Tint, static (t, value) => t.Tint = value, colour, seconds);

        /// <summary>The way from the place that the layout gives it.</summary>
        public Tween MoveAnchored(Widget target, Vector2 offset, double seconds) =>
            tweens.To(target, static w => w.Offset, static (w, value) => w.Offset = value, offset, seconds);

        /// <summary>The same along a smooth curve through all of the places, at an even pace.</summary>
        public Tween FollowAnchored(Widget target, ReadOnlySpan<Vector2> offsets, double seconds)
        {
            var points = new Vector3[offsets.Length];
            for (var i = 0; i < points.Length; i++)
                points[i] = new Vector3(offsets[i], 0);

            return tweens.Path(
                target,
                static o => new Vector3(((Widget)o).Offset, 0),
                static (o, value) => ((Widget)o).Offset = new Vector2(value.X, value.Y),
                points,
                seconds,
                reached: null);
        }

        public Tween Fill(Image target, float share, double seconds) =>
            tweens.To(target, static i => i.Fill, static (i, value) => i.Fill = value, share, seconds);

        public Tween Value(Slider target, float value, double seconds) =>
            tweens.To(target, static s => s.Value, static (s, value) => s.Value = value, value, seconds);

        /// <summary>A named number of the light that plays over a picture.</summary>
        public Tween Number(Image target, string name, float end, double seconds) =>
            tweens.To(target, i => i.Effect?.Number(name) ?? 0, (i, value) => i.Effect?.SetNumber(name, value), end, seconds);

        /// <summary>A whole number that counts up or down in a text.</summary>
        /// <param name="hasThousandsSeparator">1,500 instead of 1500.</param>
        public Tween CounterTween(
            Label target, int from, int end, double seconds, string prefix = "", string suffix = "", bool hasThousandsSeparator = false)
        {
            var format = hasThousandsSeparator ? "N0" : "D";
            var now = from;
            return tweens.To(target, _ => now, (label, value) =>
            {
                now = value;
                label.Text = prefix + value.ToString(format, CultureInfo.InvariantCulture) + suffix;
            }, end, seconds);
        }
    }
}
