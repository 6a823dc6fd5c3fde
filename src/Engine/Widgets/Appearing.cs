using System.Numerics;
using Engine.Motion;
using Engine.Objects;
using Foundation.Services;

namespace Engine.Widgets;

/// <summary>
/// Fades its widget in when it opens, while a part of it moves up a little. If it is interrupted, everything is set to its end.
/// </summary>
public sealed partial class Appearing : Component
{
    private const float Rise = 14;

    [Service] private Tweens? _tweens;
    private Tween _tween;
    private float _way = 1;

    /// <summary>What rises; null only fades.</summary>
    public Widget? Moved { get; init; }

    protected override void WhenEnabled()
    {
        if (_tweens == null)
            return;

        MoveTo(0);
        _tween = _tweens.To(
            this, static appearing => appearing._way, static (appearing, way) => appearing.MoveTo(way), 1f, Theme.Slide).InRealTime();
    }

    protected override void WhenDisabled()
    {
        _tween.Kill();
        MoveTo(1);
    }

    private void MoveTo(float way)
    {
        var before = _way;
        _way = way;
        if (Owner is Widget widget)
            widget.Alpha = way;
        if (Moved is { } moved)
            moved.Offset += new Vector2(0, (way - before) * Rise);
    }
}
