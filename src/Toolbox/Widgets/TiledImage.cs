using System.Numerics;
using Engine.Display;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using Foundation.Values;
using SkiaSharp;

namespace Toolbox.Widgets;

/// <summary>Covers its whole area with copies of one picture.</summary>
public sealed class TiledImage : Widget
{
    public Picture? Picture { get; set { if (field != value) { field = value; Redraw(); } } }

    public Colour Tint { get; set { if (field != value) { field = value; Redraw(); } } } = Colour.White;

    /// <summary>Width and height of one copy.</summary>
    public Vector2 Tile { get; set { if (field != value) { field = value; Redraw(); } } } = new(64);

    /// <summary>How far the pattern is moved, in copies.</summary>
    public Vector2 TextureOffset { get; set { if (field != value) { field = value; Redraw(); } } }

    protected internal override void Paint(Painter painter)
    {
        if (PictureLibrary.Find(Picture) is not { } picture)
            return;

        var canvas = painter.Canvas;
        canvas.Save();
        canvas.ClipRect(PaintBounds);
        var start = new Vector2(Start(TextureOffset.X), Start(-TextureOffset.Y)) * Tile;
        for (var y = start.Y; y < Size.Y; y += Tile.Y)
            for (var x = start.X; x < Size.X; x += Tile.X)
                picture.Draw(canvas, SKRect.Create(x, y, Tile.X, Tile.Y), Tint);
        canvas.Restore();

        static float Start(float offset) => -(offset - MathF.Floor(offset));
    }
}
