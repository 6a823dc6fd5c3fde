using System.Numerics;
using Engine.Display;
using Engine.Widgets;
using Foundation.Values;
using SkiaSharp;

namespace Client.Map;

/// <summary>A circle on the map, such as the reach of a unit. Its edge has the same width at every zoom.</summary>
public sealed class MapCircle : Widget
{
    private const float EdgeWidth = 2;

    public MapCircle()
    {
        (Width, Height) = (0, 0);
        LocalPosition = new Vector3(0, 0, MapDepth.BelowNames);
    }

    public Vector2 Place { set => LocalPosition = new Vector3(value, LocalPosition.Z); }

    /// <summary>In units of the map.</summary>
    public float Radius { get; set { if (field != value) { field = value; Redraw(); } } }

    public Colour Colour { get; set { if (field != value) { field = value; Redraw(); } } } = Theme.Gold;

    /// <summary>How much of its colour lies on the land inside.</summary>
    public float Inside { get; init; } = 0.07f;

    public override SKRect PaintBounds
    {
        get
        {
            // At the farthest zoom, the edge of the circle is up to half a unit wide.
            var reach = Radius + 0.5f;
            return new SKRect(-reach, -reach, reach, reach);
        }
    }

    protected override void Paint(Painter painter)
    {
        var pixel = 1 / Math.Max(painter.Canvas.TotalMatrix.ScaleX, 0.001f);
        painter.Canvas.DrawCircle(0, 0, Radius, Brushes.Fill(Colour.WithOpacity(Inside)));
        painter.Canvas.DrawCircle(0, 0, Radius, Brushes.Line(Colour.WithOpacity(0.85f), Math.Min(EdgeWidth * pixel, 0.4f)));
    }
}
