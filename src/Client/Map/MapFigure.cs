using Engine.Display;
using Engine.Widgets;
using SkiaSharp;

namespace Client.Map;

/// <summary>
/// A picture that moves over the map, such as a plane. It needs no room there, and has a dark rim, to be visible on light and on dark land.
/// </summary>
public class MapFigure : Sprite
{
    private const float RimOpacity = 0.9f;

    private static readonly SKPoint[] Around = [new(1, 1), new(-1, 1), new(1, -1), new(-1, -1)];

    /// <summary>Width of the dark rim, as a share of the figure. Small figures need a wider one.</summary>
    public float Rim { get; init; } = 0.035f;

    public override SKRect PaintBounds
    {
        get
        {
            var bounds = base.PaintBounds;
            bounds.Inflate(Rim * bounds.Width, Rim * bounds.Height);
            return bounds;
        }
    }

    protected override void Paint(Painter painter)
    {
        if (Drawing is not { } drawing || Tint.Alpha == 0)
            return;

        var place = SKRect.Create(Size.X, Size.Y).AspectFit(drawing.Size);
        foreach (var side in Around)
        {
            var below = place;
            below.Offset(side.X * Rim, side.Y * Rim);
            drawing.Draw(painter.Canvas, below, Theme.Border.WithOpacity(RimOpacity * Tint.Alpha / 255));
        }

        drawing.Draw(painter.Canvas, place, Tint);
    }
}

/// <summary>How all that travels over the map appears and vanishes.</summary>
public static class Fading
{
    /// <summary>Real seconds. Nothing is half transparent for longer: it would look like a stain.</summary>
    private const float Seconds = 0.3f;

    public static void Fade(this Widget figure, bool isSeen, float seconds) =>
        figure.Alpha += (isSeen ? seconds : -seconds) / Seconds;
}
