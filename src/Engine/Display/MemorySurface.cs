/*
 * Paints into main memory through Skia and shows nothing. Prepare tells whether the last picture
 * still stands, and Show only checks the parts it is given. Resize replaces the pixels, so a
 * canvas or pixmap taken earlier must not be used afterwards.
 */
using SkiaSharp;

namespace Engine.Display;

/// <summary>Frames without a window: for tests, pictures of screens and <c>CompilerWarmUp</c>.</summary>
public sealed class MemorySurface : Surface
{
    private SKSurface _pixels;
    private SKSizeI _size;
    private bool _isLost = true;

    public MemorySurface(int width, int height)
    {
        _size = new SKSizeI(width, height);
        _pixels = Create(_size);
    }

    public override SKSizeI Size => _size;

    public override SKCanvas Canvas => _pixels.Canvas;

    public void Resize(int width, int height)
    {
        _pixels.Dispose();
        _size = new SKSizeI(width, height);
        _pixels = Create(_size);
        _isLost = true;
    }

    public override SKPixmap? PeekPixels() => _pixels.PeekPixels();

    public override bool Prepare()
    {
        // The first call returns false, the next ones true, until Resize makes one call return
        // false again.
        var stands = !_isLost;
        _isLost = false;
        return stands;
    }

    /// <summary>
    /// Copies nothing, but throws for a part that is empty or reaches beyond the picture: in a
    /// width of 100, one from 90 to 101 fails.
    /// </summary>
    public override void Show(ReadOnlySpan<SKRectI> changed)
    {
        // A real window would end the game.
        foreach (var part in changed)
            if (part.Width <= 0 || part.Height <= 0 || !SKRectI.Create(_size).Contains(part))
                throw new ArgumentOutOfRangeException(nameof(changed), part, "This is no part of the window.");
    }

    public override SKImage Snapshot() => _pixels.Snapshot();

    public override void Dispose() => _pixels.Dispose();

    /// <summary>
    /// Skia returns null for a size it can't provide, which becomes an exception here, so _pixels
    /// is never null.
    /// </summary>
    private static SKSurface Create(SKSizeI size) =>
        SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, SKAlphaType.Opaque))
        ?? throw new DisplayException($"No memory for a picture of {size.Width} × {size.Height} pixels.");
}
