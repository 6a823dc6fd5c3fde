using System.Numerics;
using Engine.Display;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using SkiaSharp;

namespace Client.Widgets;

/// <summary>Turns as long as the player has to wait, also in a pause.</summary>
public sealed partial class TurningSign : Widget
{
    private const float Thickness = 4;

    public TurningSign()
    {
        (Width, Height) = (40, 40);
        Add(new Turning());
    }

    /// <summary>For a whole screen that waits.</summary>
    public static TurningSign InCorner() => new() { Anchors = Anchors.BottomRight, Offset = new Vector2(-70, 70) };

    protected override void Paint(Painter painter)
    {
        using var line = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = Thickness, StrokeCap = SKStrokeCap.Round };
        var circle = SKRect.Create(Thickness / 2, Thickness / 2, Size.X - Thickness, Size.Y - Thickness);
        line.Color = new SKColor(Theme.Pale.Red, Theme.Pale.Green, Theme.Pale.Blue, 50);
        painter.Canvas.DrawOval(circle, line);
        line.Color = new SKColor(Theme.Gold.Red, Theme.Gold.Green, Theme.Gold.Blue);
        painter.Canvas.DrawArc(circle, 0, 100, useCenter: false, line);
    }

    private sealed partial class Turning : Component
    {
        /// <summary>Degrees a second.</summary>
        private const float Speed = 300;

        [Service] private Clock _clock;

        protected override void EachFrame() => Owner.LocalRotation -= Speed * _clock.UnscaledDeltaTime;
    }
}
