using Engine.Display;
using Engine.Widgets;
using SkiaSharp;

namespace Client.Map;

/// <summary>
/// A picture that moves over the map, such as a plane. It needs no room there, and has a dark rim, to be visible on light and on dark land.
/// </summary>
public class MapFigure : Sprite
{
    /// <summary>Width of the dark rim, as a share of the figure.</summary>
    private const float Rim = 0.035f;

    private static readonly SKPoint[] Around = [new(Rim, Rim), new(-Rim, Rim), new(Rim, -Rim), new(-Rim, -Rim)];

    /// <summary>How dark its edge is. A figure in the colour of a country needs a clear edge.</summary>
    public float RimOpacity { get; init; } = 0.4f;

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
            below.Offset(side);
            drawing.Draw(painter.Canvas, below, Theme.Border.WithOpacity(RimOpacity * Tint.Alpha / 255));
        }

        drawing.Draw(painter.Canvas, place, Tint);
    }
}
