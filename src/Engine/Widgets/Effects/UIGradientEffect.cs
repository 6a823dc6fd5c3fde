using System.Numerics;
using Engine.Display;
using Engine.Objects;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>Tints the picture or text that it belongs to with a run of two or four colours.</summary>
public sealed class UIGradientEffect : Component
{
    // More steps can't be told apart once they are smoothed.
    private const int Steps = 64;

    private SKShader? _shader;
    private Vector2 _shadedSize;
    private float _across;

    public Direction Direction { get => field; set => Set(ref field, value); }

    public Colour Color1 { get => field; set => Set(ref field, value); } = Colour.White;

    public Colour Color2 { get => field; set => Set(ref field, value); } = Colour.White;

    public Colour Color3 { get => field; set => Set(ref field, value); } = Colour.White;

    public Colour Color4 { get => field; set => Set(ref field, value); } = Colour.White;

    /// <summary>Degrees, for <see cref="Direction.Angle"/> and <see cref="Direction.Diagonal"/>.</summary>
    public float Rotation
    {
        get => Direction switch { Direction.Horizontal => -90, Direction.Vertical => 0, _ => field };
        set => Set(ref field, value);
    }

    /// <summary>Shifts the colours along their run. 1 is the whole length.</summary>
    public float Offset { get => field; set => Set(ref field, value); }

    /// <summary>Shifts the colours across their run (X) and along it (Y).</summary>
    public Vector2 Offset2
    {
        get => new(_across, Offset);
        set
        {
            Set(ref _across, value.X);
            Offset = value.Y;
        }
    }

    public GradientStyle GradientStyle { get => field; set => Set(ref field, value); }

    public ColourSpace ColorSpace { get => field; set => Set(ref field, value); } = ColourSpace.Uninitialized;

    /// <summary>Lets the angle lean with the shape of the widget.</summary>
    public bool IgnoreAspectRatio { get => field; set => Set(ref field, value); } = true;

    /// <param name="corner">Lower left corner of what the gradient spans.</param>
    /// <returns>What the widget's own colour is multiplied with at a point, y upwards.</returns>
    public Colour ColourAt(Vector2 point, Vector2 corner, Vector2 size)
    {
        var angle = Rotation * MathF.PI / 180;
        var way = new Vector2(MathF.Cos(angle), MathF.Sin(angle));
        if (Direction is Direction.Angle or Direction.Diagonal && !IgnoreAspectRatio)
        {
            way.X *= size.Y / size.X;
            way = way.Length() < 0.00001f ? Vector2.Zero : Vector2.Normalize(way);
        }

        var place = (point - corner) / size - new Vector2(0.5f);
        var u = place.X * way.X - place.Y * way.Y + 0.5f + _across;
        var v = place.X * way.Y + place.Y * way.X + 0.5f + Offset;
        var colour = Direction == Direction.Diagonal
            ? Vector4.Lerp(Vector4.Lerp(ToVector(Color1), ToVector(Color2), u), Vector4.Lerp(ToVector(Color3), ToVector(Color4), u), v)
            : Vector4.Lerp(ToVector(Color2), ToVector(Color1), v);

        // An offset may lead beyond the end colours.
        colour = Vector4.Clamp(colour, Vector4.Zero, Vector4.One);
        colour = ColorSpace switch
        {
            ColourSpace.Gamma => Correct(colour, 1 / 2.2f),
            ColourSpace.Linear => Correct(colour, 2.2f),
            _ => colour,
        };

        colour = colour * 255 + new Vector4(0.5f);
        return new Colour((byte)colour.X, (byte)colour.Y, (byte)colour.Z, (byte)colour.W);
    }

    /// <param name="spans">The rectangles that the gradient runs over, each from its start to its end.</param>
    internal void Paint(Painter painter, SKRect bounds, IReadOnlyList<SKRect> spans, Action<SKCanvas> paint)
    {
        var canvas = painter.Canvas;
        canvas.SaveLayer(bounds, null);
        paint(canvas);
        foreach (var span in spans)
        {
            // The letters of a text share one gradient, which doesn't know how wide each of them is.
            var size = GradientStyle == GradientStyle.Split ? Vector2.One : new Vector2(span.Width, span.Height);
            if (_shader == null || size != _shadedSize)
            {
                _shader?.Dispose();
                _shader = Shade(size);
                _shadedSize = size;
            }

            using var brush = new SKPaint { Shader = _shader, BlendMode = SKBlendMode.Modulate };
            canvas.Save();
            canvas.Translate(span.Left, span.Top);
            canvas.Scale(span.Width / size.X, span.Height / size.Y);
            canvas.DrawRect(0, 0, size.X, size.Y, brush);
            canvas.Restore();
        }

        canvas.Restore();
    }

    protected override void WhenEnabled() => (Owner as Widget)?.Redraw();

    protected override void WhenDisabled() => (Owner as Widget)?.Redraw();

    private static Vector4 ToVector(Colour colour) => new Vector4(colour.Red, colour.Green, colour.Blue, colour.Alpha) / 255;

    private static Vector4 Correct(Vector4 colour, float power) =>
        new(MathF.Pow(colour.X, power), MathF.Pow(colour.Y, power), MathF.Pow(colour.Z, power), colour.W);

    private SKShader Shade(Vector2 size)
    {
        using var colours = new SKBitmap(new SKImageInfo(Steps, Steps, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        for (var y = 0; y < Steps; y++)
        {
            for (var x = 0; x < Steps; x++)
            {
                var point = new Vector2(x + 0.5f, Steps - y - 0.5f) / Steps * size;
                colours.SetPixel(x, y, Brushes.ToSkia(ColourAt(point, Vector2.Zero, size)));
            }
        }

        using var image = SKImage.FromBitmap(colours);
        return image.ToShader(
            SKShaderTileMode.Clamp,
            SKShaderTileMode.Clamp,
            new SKSamplingOptions(SKFilterMode.Linear),
            SKMatrix.CreateScale(size.X / Steps, size.Y / Steps));
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        _shader?.Dispose();
        _shader = null;
        if (IsActive)
            (Owner as Widget)?.Redraw();
    }
}

/// <summary>How a gradient runs over a picture or text.</summary>
public enum Direction
{
    Horizontal = 0,
    Vertical = 1,
    Angle = 2,

    /// <summary>Between four colours, one in each corner.</summary>
    Diagonal = 3,
}

/// <summary>What a gradient is stretched over.</summary>
public enum GradientStyle
{
    /// <summary>The rectangle of the widget.</summary>
    Rect = 0,

    /// <summary>What the widget really paints.</summary>
    Fit = 1,

    /// <summary>Each letter of a text for itself.</summary>
    Split = 2,
}

/// <summary>Whether the colours of a gradient are corrected for the screen.</summary>
public enum ColourSpace
{
    Uninitialized = -1,
    Gamma = 0,
    Linear = 1,
}
