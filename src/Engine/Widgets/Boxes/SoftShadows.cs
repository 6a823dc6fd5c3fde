using SkiaSharp;

namespace Engine.Widgets;

/// <summary>
/// Keeps the shadows of boxes as small pictures, whose middle is stretched to the size of each box. Softening the edges of every box again
/// took a fifth of the time in which a sheet opens.
/// </summary>
internal static class SoftShadows
{
    /// <summary>Shadows that are kept. Boxes that grow need another one in each frame.</summary>
    private const int MostKept = 40;

    // Each thread has its own, as it has its own brushes.
    [ThreadStatic]
    private static List<SoftShadow>? _kept;

    [ThreadStatic]
    private static SKPaint? _brush;

    /// <param name="box">Where the shadow falls.</param>
    /// <param name="isHidden">Whether the box itself will cover the middle.</param>
    /// <returns>False where a picture can't stand for it, such as on a turned box.</returns>
    public static bool TryPaint(SKCanvas canvas, SKRect box, float radius, float softness, SKColor colour, bool isHidden)
    {
        var view = canvas.TotalMatrix;
        if (view.SkewX != 0 || view.SkewY != 0 || view.ScaleX <= 0 || MathF.Abs(view.ScaleX - view.ScaleY) > 0.001f * view.ScaleX)
            return false;

        // On so soft an edge, rounding to whole pixels can't be seen.
        var place = SKRectI.Round(view.MapRect(box));
        (radius, softness) = (radius * view.ScaleX, softness * view.ScaleX);
        var reach = (int)MathF.Ceiling(3 * softness);
        var corner = (int)MathF.Ceiling(radius) + reach;
        var size = new SKSizeI(Math.Min(place.Width, 2 * corner + 1), Math.Min(place.Height, 2 * corner + 1));
        if (size.Width <= 0 || size.Height <= 0)
            return true;

        var shadow = Find(size, radius, softness, reach, colour);
        place.Inflate(reach, reach);
        canvas.Save();
        canvas.ResetMatrix();
        _brush ??= new SKPaint();
        canvas.DrawImageLattice(shadow.Picture, isHidden ? shadow.Frame : shadow.Whole, place, SKFilterMode.Nearest, _brush);
        canvas.Restore();
        return true;
    }

    private static SoftShadow Find(SKSizeI size, float radius, float softness, int reach, SKColor colour)
    {
        var all = _kept ??= [];
        foreach (var one in all)
            if (one.Size == size && one.Radius == radius && one.Softness == softness && one.Colour == colour)
                return one;

        if (all.Count == MostKept)
        {
            all[0].Picture.Dispose();
            all.RemoveAt(0);
        }

        var made = new SoftShadow(size, radius, softness, colour, Paint(size, radius, softness, reach, colour), reach);
        all.Add(made);
        return made;
    }

    private static SKImage Paint(SKSizeI size, float radius, float softness, int reach, SKColor colour)
    {
        using var surface = SKSurface.Create(new SKImageInfo(size.Width + 2 * reach, size.Height + 2 * reach));
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, softness);
        using var brush = new SKPaint { IsAntialias = true, Color = colour, MaskFilter = blur };
        surface.Canvas.DrawRoundRect(SKRect.Create(reach, reach, size.Width, size.Height), radius, radius, brush);
        return surface.Snapshot();
    }

    private sealed class SoftShadow
    {
        public SoftShadow(SKSizeI size, float radius, float softness, SKColor colour, SKImage picture, int reach)
        {
            (Size, Radius, Softness, Colour, Picture) = (size, radius, softness, colour, picture);
            var (x, y) = (reach + size.Width / 2, reach + size.Height / 2);
            Whole = new SKLattice { XDivs = [x, x + 1], YDivs = [y, y + 1] };

            // Only where a box is stretched both ways, its middle is of one colour and lies below the box.
            var corner = (int)MathF.Ceiling(radius) + reach;
            var hasMiddle = size.Width > 2 * corner && size.Height > 2 * corner;
            Frame = hasMiddle ? Whole with { RectTypes = WithoutMiddle, Colors = NoColours } : Whole;
        }

        public SKSizeI Size { get; }

        public float Radius { get; }

        public float Softness { get; }

        public SKColor Colour { get; }

        public SKImage Picture { get; }

        public SKLattice Whole { get; }

        public SKLattice Frame { get; }

        private static SKLatticeRectType[] WithoutMiddle { get; } =
            [default, default, default, default, SKLatticeRectType.Transparent, default, default, default, default];

        private static SKColor[] NoColours { get; } = new SKColor[9];
    }
}
