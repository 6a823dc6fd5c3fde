using Engine.Display;
using Engine.Widgets;
using Foundation.Values;
using SkiaSharp;

namespace Client.Map.Marks;

/// <summary>A mark from which a short line leads to its place on the map where it has to stand beside that.</summary>
public abstract class PointingMark : MapMark
{
    /// <summary>Units of the screen around the place that the dot there takes up.</summary>
    public const float Reach = 12;

    /// <summary>The radius of a usual dot, in units of the screen.</summary>
    private const float Dot = 3.2f;

    /// <summary>Units of the screen from the edge of a mark to the end of the line below it.</summary>
    private const float Inside = 8;

    private const float ThinnestLine = 1.6f;

    public override SKRect PaintBounds
    {
        get
        {
            var bounds = base.PaintBounds;
            if (IsPointing)
                bounds.Union(SKRect.Inflate(SKRect.Create(Tip.X, Tip.Y, 0, 0), Reach, Reach));

            return bounds;
        }
    }

    protected virtual bool IsPointing => Pivot is not { X: >= 0 and <= 1, Y: >= 0 and <= 1 };

    /// <summary>Its place, as painted from the top left corner of the mark.</summary>
    protected virtual SKPoint Tip => new(Pivot.X * Size.X, (1 - Pivot.Y) * Size.Y);

    /// <summary>Draws a dot that shines on any colour, and a line from there to the mark.</summary>
    /// <param name="dot">Its radius, in units of the screen. The rest is as fine as that.</param>
    public static void Paint(SKCanvas canvas, SKRect mark, SKPoint place, float dot, Colour colour)
    {
        var edge = dot * 0.3f;
        var end = new SKPoint(
            Math.Clamp(place.X, mark.Left + Inside, mark.Right - Inside), Math.Clamp(place.Y, mark.Top + Inside, mark.Bottom - Inside));
        var line = Math.Max(dot / 3, ThinnestLine);
        canvas.DrawLine(end, place, Brushes.Line(Theme.Border, line + 2 * edge));
        canvas.DrawCircle(place, dot + edge, Brushes.Fill(Theme.Border));
        canvas.DrawLine(end, place, Brushes.Line(Colour.White, line));
        canvas.DrawCircle(place, dot, Brushes.Fill(colour));
        canvas.DrawCircle(place, dot / 2, Brushes.Fill(Colour.White));
    }

    protected override void Paint(Painter painter)
    {
        if (IsPointing)
            PaintLine(painter.Canvas, SKRect.Create(Size.X, Size.Y), Tip);
    }

    protected virtual void PaintLine(SKCanvas canvas, SKRect mark, SKPoint place) => Paint(canvas, mark, place, Dot, Theme.Bright);
}
