using System.Numerics;
using SkiaSharp;

namespace Engine.Display;

/// <summary>
/// Where the game is in its window, and the size of its units in pixels. Screens are composed for 1920 × 1080 units; a window of another
/// shape shows more to the sides or above, and one of an extreme shape has bars.
/// </summary>
public readonly record struct ScreenArea
{
    private const float DesignWidth = 1920;
    private const float DesignHeight = 1080;

    /// <summary>Width of the used area divided by its height. In other windows, its edges stay black.</summary>
    private const float NarrowestShape = 1;
    private const float WidestShape = 2;

    public ScreenArea(SKSizeI window)
    {
        var shape = Math.Clamp((float)window.Width / window.Height, NarrowestShape, WidestShape);
        var width = (int)Math.Min(window.Width, MathF.Round(window.Height * shape));
        var height = (int)Math.Min(window.Height, MathF.Round(window.Width / shape));
        Pixels = SKRectI.Create((window.Width - width) / 2, (window.Height - height) / 2, width, height);
        PixelsPerUnit = Math.Min(width / DesignWidth, height / DesignHeight);
    }

    public SKRectI Pixels { get; }

    public float PixelsPerUnit { get; }

    public Vector2 Size => new Vector2(Pixels.Width, Pixels.Height) / PixelsPerUnit;

    /// <summary>From units, with (0, 0) at the bottom left, to pixels, which count from the top.</summary>
    internal Matrix3x2 ToPixels => new(PixelsPerUnit, 0, 0, -PixelsPerUnit, Pixels.Left, Pixels.Bottom);

    /// <summary>From the world that a camera sees to pixels.</summary>
    internal Matrix3x2 ToPixelsFrom(Camera camera, bool shaken)
    {
        var scale = Pixels.Height / camera.VisibleHeight;
        var centre = camera.Matrix.Translation + (shaken ? camera.Shake : Vector2.Zero);
        return new Matrix3x2(scale, 0, 0, -scale, Pixels.MidX - centre.X * scale, Pixels.MidY + centre.Y * scale);
    }
}
