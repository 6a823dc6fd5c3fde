using Engine.Display;
using Engine.Widgets;
using Foundation.Values;
using SkiaSharp;

namespace Client.Map.Marks;

/// <summary>A mark from which a short line leads to its place on the map where it has to stand beside that.</summary>
public abstract class PointingMark : MapMark
{
    /// <summary>The radius of the dot there, in units of the screen.</summary>
    private const float Dot = 3.2f;

    public override SKRect PaintBounds
    {
        get
        {
            var bounds = base.PaintBounds;
            if (IsPointing)
            {
                var (tip, reach) = (Tip, HomePin.Reach);
                bounds.Union(SKRect.Create(tip.X - reach, tip.Y - reach, 2 * reach, 2 * reach));
            }

            return bounds;
        }
    }

    protected virtual bool IsPointing => Pivot is not { X: >= 0 and <= 1, Y: >= 0 and <= 1 };

    /// <summary>Its place, as painted from the top left corner of the mark.</summary>
    private SKPoint Tip => new(Pivot.X * Size.X, (1 - Pivot.Y) * Size.Y);

    protected override void Paint(Painter painter)
    {
        if (IsPointing)
            PaintLine(painter.Canvas, SKRect.Create(Size.X, Size.Y), Tip);
    }

    protected virtual void PaintLine(SKCanvas canvas, SKRect mark, SKPoint place) =>
        HomePin.Paint(canvas, mark, place, Dot, Theme.Bright);
}
