using HarfBuzzSharp;
using SkiaSharp;

namespace Engine.Widgets.Texts;

/// <summary>One font file, ready to be measured and drawn.</summary>
internal sealed class FontFace
{
    // Inter stands in the middle of its line when its capitals do.
    private const float CapitalHeight = 0.727f;

    /// <summary>How far letters with all their accents reach above and below the line they stand on, at size 1.</summary>
    public const float Ascent = 0.97f;
    public const float Descent = 0.25f;

    private readonly Lock _lock = new();
    private SizedFont[] _fonts = [];
    private readonly ushort[] _figures;
    private readonly float[] _advances;

    public FontFace(string path)
    {
        Typeface = SKTypeface.FromFile(path)
            ?? throw new FileNotFoundException($"The font {path} is missing or broken. Install the game again.");

        using var blob = Blob.FromFile(path);
        blob.MakeImmutable();
        using var face = new Face(blob, 0);
        UnitsPerEm = face.UnitsPerEm;
        Shaper = new Font(face);
        Shaper.SetScale(UnitsPerEm, UnitsPerEm);
        Shaper.SetFunctionsOpenType();

        using var font = new SKFont(Typeface, 1) { LinearMetrics = true, Hinting = SKFontHinting.None };
        _figures = Typeface.GetGlyphs("0123456789");
        _advances = font.GetGlyphWidths(_figures);
        FigureWidth = _advances[0];
        Dots = Typeface.GetGlyph('…');
        DotsWidth = font.GetGlyphWidths([Dots])[0];
    }

    public SKTypeface Typeface { get; }

    public Font Shaper { get; }

    public int UnitsPerEm { get; }

    /// <summary>Width that figures get where they must line up, at size 1.</summary>
    public float FigureWidth { get; }

    /// <summary>The glyph that stands for a text cut short.</summary>
    public ushort Dots { get; }

    public float DotsWidth { get; }

    /// <summary>How far below the middle of a line its letters stand, at size 1.</summary>
    public static float BaselineBelowMiddle => CapitalHeight / 2;

    /// <returns>The figure's own width at size 1, or null when the glyph is no figure.</returns>
    public float? FigureAdvance(uint glyph)
    {
        var figure = _figures.AsSpan().IndexOf((ushort)glyph);
        return figure >= 0 ? _advances[figure] : null;
    }

    public SKFont At(float size, bool slanted)
    {
        foreach (var font in _fonts)
            if (font.Size == size && font.Slanted == slanted)
                return font.Font;

        // Few sizes are in use, and readers go on with the old array meanwhile.
        lock (_lock)
        {
            var font = new SizedFont(size, slanted, new SKFont(Typeface, size)
            {
                Subpixel = true,
                LinearMetrics = true,
                Hinting = SKFontHinting.None,
                Edging = SKFontEdging.Antialias,
                SkewX = slanted ? -0.2f : 0,
            });
            _fonts = [.. _fonts, font];
            return font.Font;
        }
    }

    private sealed record SizedFont(float Size, bool Slanted, SKFont Font);
}
