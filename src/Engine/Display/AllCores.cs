using SkiaSharp;

namespace Engine.Display;

/// <summary>
/// Paints large pictures on all cores: one thread records the steps, then each core carries them out for some of the rows. On a large
/// screen, filling pixels takes most of the time.
/// </summary>
public static class AllCores
{
    /// <summary>Pixels. Smaller pictures are painted faster by one core.</summary>
    private const int WorthSharing = 300_000;

    /// <summary>The same during the start of the program, when waking the other cores takes longer.</summary>
    private const int WorthWaking = 1_000_000;

    /// <summary>Smaller parts would cost more to hand out than to paint.</summary>
    private const int LeastRows = 32;

    /// <summary>Whether the program has started, so that other cores can be woken for smaller pictures, too.</summary>
    internal static bool AreAwake { get; set; }

    /// <summary>Paints on the whole of a surface. A graphics card does it alone.</summary>
    public static void Paint(SKSurface surface, Action<SKCanvas> paint)
    {
        using var pixels = surface.PeekPixels();
        if (pixels is null || !AreWorthIt(pixels.Rect))
        {
            paint(surface.Canvas);
            return;
        }

        using var notes = new PaintingNotes(pixels, pixels.Rect);
        paint(notes.Canvas);
        notes.CarryOut();
    }

    internal static bool AreWorthIt(SKRectI part) =>
        (long)part.Width * part.Height >= (AreAwake ? WorthSharing : WorthWaking) && Environment.ProcessorCount > 1;

    internal static void CarryOut(SKPicture steps, SKPixmap pixels, SKRectI part)
    {
        // A surface for each band would make more garbage than all else that a frame does.
        using var picture = new SKBitmap();
        picture.InstallPixels(pixels);
        ForBands(part, band =>
        {
            using var canvas = new SKCanvas(picture);
            canvas.ClipRect(band);
            canvas.DrawPicture(steps);
        });
    }

    /// <summary>Does something with all rows of a part. Some hold more than others, so there are more bands than cores.</summary>
    internal static void ForBands(SKRectI part, Action<SKRectI> paint)
    {
        if (!AreWorthIt(part))
        {
            paint(part);
            return;
        }

        var rows = Math.Max(part.Height / (2 * Environment.ProcessorCount) + 1, LeastRows);
        Parallel.For(0, (part.Height + rows - 1) / rows, number =>
        {
            var top = part.Top + number * rows;
            paint(new SKRectI(part.Left, top, part.Right, Math.Min(top + rows, part.Bottom)));
        });
    }
}

/// <summary>The recorded steps for a part of a picture, which all cores paint together.</summary>
internal sealed class PaintingNotes : IDisposable
{
    private readonly SKPictureRecorder _recorder = new();
    private readonly SKPixmap _pixels;
    private readonly SKRectI _part;

    public PaintingNotes(SKPixmap pixels, SKRectI part)
    {
        (_pixels, _part) = (pixels, part);
        Canvas = _recorder.BeginRecording(pixels.Rect);
    }

    public SKCanvas Canvas { get; private set; }

    public void CarryOut()
    {
        using var steps = _recorder.EndRecording();
        if (steps.ApproximateOperationCount > 0)
            AllCores.CarryOut(steps, _pixels, _part);
    }

    /// <summary>Carries out what was recorded up to now. The new canvas continues with the state of the old one.</summary>
    public void CarryOutAndGoOn()
    {
        var (depth, clip, matrix) = (Canvas.SaveCount, Canvas.DeviceClipBounds, Canvas.TotalMatrix);
        CarryOut();
        Canvas = _recorder.BeginRecording(_pixels.Rect);
        Canvas.ClipRect(clip);
        while (Canvas.SaveCount < depth)
            Canvas.Save();

        Canvas.SetMatrix(matrix);
    }

    public void Dispose() => _recorder.Dispose();
}
