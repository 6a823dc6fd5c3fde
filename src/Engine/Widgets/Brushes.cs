using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>The brushes that everything drawn on a thread shares. Each call changes one, so use it before the next call.</summary>
public static class Brushes
{
    [ThreadStatic]
    private static SKPaint? _fill;

    [ThreadStatic]
    private static SKPaint? _line;

    [ThreadStatic]
    private static SKPaint? _tint;

    [ThreadStatic]
    private static Colour _tinted;

    public static SKPaint Fill(Colour colour, SKShader? shader = null)
    {
        _fill ??= new SKPaint { IsAntialias = true };
        _fill.Color = ToSkia(colour);
        _fill.Shader = shader;
        return _fill;
    }

    public static SKPaint Line(Colour colour, float width, SKStrokeCap cap = SKStrokeCap.Butt)
    {
        _line ??= new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round };
        _line.Color = ToSkia(colour);
        _line.StrokeWidth = width;
        _line.StrokeCap = cap;
        return _line;
    }

    public static SKColor ToSkia(Colour colour) => new(colour.Red, colour.Green, colour.Blue, colour.Alpha);

    /// <summary>Multiplies a coloured picture by a colour and its alpha.</summary>
    public static SKPaint Tint(Colour colour)
    {
        _tint ??= new SKPaint();
        _tint.Color = SKColors.White.WithAlpha(colour.Alpha);
        var opaque = colour with { Alpha = byte.MaxValue };
        if (opaque != _tinted)
        {
            _tinted = opaque;
            _tint.ColorFilter?.Dispose();
            _tint.ColorFilter = opaque == Colour.White
                ? null
                : SKColorFilter.CreateBlendMode(new SKColor(colour.Red, colour.Green, colour.Blue), SKBlendMode.Modulate);
        }

        return _tint;
    }
}
