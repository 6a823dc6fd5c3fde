using System.Numerics;
using Engine.Display;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>A bar that shows how far something has come. Whatever works with a slider works with it.</summary>
public sealed class ProgressBar : Slider
{
    public ProgressBar() => CatchesPointer = false;

    protected override bool HasKnob => false;
}

/// <summary>A ring that closes as something goes on. Its children stand in the middle.</summary>
public sealed class RoundProgress : Widget
{
    /// <summary>From 0 to 1.</summary>
    public float Value
    {
        get;
        set
        {
            value = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            if (field == value)
                return;

            field = value;
            Redraw();
        }
    }

    public Colour Colour { get; set { if (field != value) { field = value; Redraw(); } } } = Theme.Gold;

    public float Thickness { get; set { if (field != value) { field = value; Redraw(); } } } = 6;

    protected override Vector2 MeasureContent(Vector2 room) =>
        Vector2.Max(base.MeasureContent(room) + new Vector2(Thickness * 2), new Vector2(56));

    protected internal override void Paint(Painter painter)
    {
        var ring = new SKRect(0, 0, Size.X, Size.Y).AspectFit(new SKSize(1, 1));
        ring.Inflate(-Thickness / 2, -Thickness / 2);
        painter.Canvas.DrawOval(ring, Brushes.Line(Theme.Well, Thickness));
        if (Value > 0)
            painter.Canvas.DrawArc(ring, -90, 360 * Value, false, Brushes.Line(Colour, Thickness, SKStrokeCap.Round));
    }
}
