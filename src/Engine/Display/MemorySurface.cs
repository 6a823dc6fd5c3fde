using SkiaSharp;

namespace Engine.Display;

/// <summary>Frames that nobody watches: tests and pictures of screens need no window.</summary>
public sealed class MemorySurface : Surface
{
    private readonly SKSurface _pixels;
    private bool _isLost = true;

    public MemorySurface(int width, int height)
    {
        Size = new SKSizeI(width, height);
        _pixels = Create(Size);
    }

    public override SKSizeI Size { get; }

    public override SKCanvas Canvas => _pixels.Canvas;

    public override bool Prepare()
    {
        var stands = !_isLost;
        _isLost = false;
        return stands;
    }

    public override void Show(ReadOnlySpan<SKRectI> changed)
    {
    }

    public override SKImage Snapshot() => _pixels.Snapshot();

    public override void Dispose() => _pixels.Dispose();

    private static SKSurface Create(SKSizeI size) =>
        SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, SKAlphaType.Premul))
        ?? throw new DisplayException($"No memory for a picture of {size.Width} × {size.Height} pixels.");
}
