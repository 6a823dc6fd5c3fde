using Engine.Widgets;
using Foundation.Values;
using SkiaSharp;

namespace Client.Shell;

/// <summary>The sea of a painted map, lighter where it is shallow.</summary>
internal static class CoastLight
{
    /// <summary>The light has no sharp edges, so it takes few pixels.</summary>
    private const int Shrink = 4;

    /// <summary>A factor on the blurred land, which alone would be too dim right at the coast.</summary>
    private const float Brightness = 2.5f;

    /// <summary>Fills the whole canvas. Call it after the canvas was set to the view of the map, and before drawing the land.</summary>
    /// <param name="shelves">From the widest to the narrowest, with the pixels that each reaches into the sea.</param>
    public static void Paint(SKCanvas canvas, SKSizeI pixels, SKPath land, params ReadOnlySpan<(Colour Water, float Reach)> shelves)
    {
        var few = new SKSizeI(Math.Max(pixels.Width / Shrink, 1), Math.Max(pixels.Height / Shrink, 1));
        using var coast = DrawLand(canvas.TotalMatrix, few, land);
        using var surface = SKSurface.Create(new SKImageInfo(few.Width, few.Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        surface.Canvas.Clear(Brushes.ToSkia(Theme.Waters[^1]));
        foreach (var (water, reach) in shelves)
        {
            using var soft = SKImageFilter.CreateBlur(reach / Shrink, reach / Shrink, SKShaderTileMode.Clamp);
            using var tint = SKColorFilter.CreateColorMatrix(
            [
                0, 0, 0, 0, water.Red / 255f,
                0, 0, 0, 0, water.Green / 255f,
                0, 0, 0, 0, water.Blue / 255f,
                0, 0, 0, Brightness, 0,
            ]);
            using var bright = SKImageFilter.CreateColorFilter(tint, soft);
            using var light = new SKPaint { ImageFilter = bright };
            surface.Canvas.DrawImage(coast, 0, 0, SKSamplingOptions.Default, light);
        }

        using var sea = surface.Snapshot();
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(sea, SKRect.Create(pixels.Width, pixels.Height), new SKSamplingOptions(SKCubicResampler.Mitchell));
        canvas.Restore();
    }

    private static SKImage DrawLand(SKMatrix view, SKSizeI pixels, SKPath land)
    {
        using var surface = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height));
        surface.Canvas.Scale(1f / Shrink);
        surface.Canvas.Concat(view);
        surface.Canvas.DrawPath(land, Brushes.Fill(Colour.White));

        // Islands too small for a pixel shine as well.
        surface.Canvas.DrawPath(land, Brushes.Line(Colour.White, 0));
        return surface.Snapshot();
    }
}
