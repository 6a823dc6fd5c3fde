using System.Runtime.InteropServices;
using Engine.Display;
using Engine.Widgets;
using Foundation.Values;
using SkiaSharp;

namespace Toolbox.Influence;

/// <summary>A picture that is painted pixel by pixel. What is drawn changes with <see cref="Apply"/>, on the main thread.</summary>
public sealed class PixelTexture(string name, int width, int height) : IDisposable
{
    public event Action? OnApplied;

    public string Name => name;
    public int Width => width;
    public int Height => height;

    /// <summary>Row after row, from the top.</summary>
    public Colour[] Pixels { get; } = new Colour[width * height];

    /// <summary>The pixels as they were applied last.</summary>
    public SKImage? Image { get; private set; }

    public void Apply()
    {
        Image?.Dispose();
        Image = SKImage.FromPixelCopy(
            new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul), MemoryMarshal.AsBytes(Pixels.AsSpan()));
        OnApplied?.Invoke();
    }

    public void Dispose()
    {
        Image?.Dispose();
        Image = null;
    }
}

/// <summary>Shows a texture as large as the widget is, with soft pixels.</summary>
public sealed class TextureImage : Widget
{
    private static readonly SKSamplingOptions Soft = new(SKFilterMode.Linear);

    public PixelTexture? Texture
    {
        get;
        set
        {
            field?.OnApplied -= Redraw;
            field = value;
            field?.OnApplied += Redraw;
            Redraw();
        }
    }

    protected internal override void Paint(Painter painter)
    {
        if (Texture?.Image is { } image)
            painter.Canvas.DrawImage(image, PaintBounds, Soft);
    }
}
