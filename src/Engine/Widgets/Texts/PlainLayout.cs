using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets.Texts;

/// <summary>
/// A text in Latin, Greek or Cyrillic letters, which is nearly every text. It is drawn by Skia directly: numbers that change in every frame
/// take a few microseconds and make hardly any garbage.
/// </summary>
internal sealed class PlainLayout : TextLayout
{
    private readonly SKTextBlob? _main;

    // Where only a space has the colour, there are no letters.
    private readonly (SKTextBlob? Letters, Colour Colour)[] _coloured;

    private PlainLayout(SKTextBlob? main, (SKTextBlob?, Colour)[] coloured)
    {
        _main = main;
        _coloured = coloured;
    }

    /// <returns>Null when a letter is missing in our main font, or the text runs from right to left.</returns>
    public static PlainLayout? TryCreate(Store<TextRun> runs, TextStyle style, TextBox box)
    {
        var setter = Typesetter.Current;
        if (!setter.TryShape(runs, style))
            return null;

        var isCut = setter.BreakLines(box, style);
        var colours = setter.Colours;
        var coloured = colours.Count == 0 ? [] : new (SKTextBlob?, Colour)[colours.Count];
        for (var i = 0; i < coloured.Length; i++)
            coloured[i] = (setter.Build(colours[i]), colours[i]);

        return new PlainLayout(setter.Build(null), coloured)
        {
            Width = setter.Width,
            Height = setter.Height,
            LineCount = setter.LineCount,
            IsCut = isCut,
        };
    }

    public override void Draw(SKCanvas canvas, float x, float y, in TextInk ink)
    {
        if (ink.OutlineWidth > 0)
        {
            var outline = Brushes.Line(ink.Outline, ink.OutlineWidth * 2);
            Draw(canvas, _main, x, y, outline);
            foreach (var (letters, _) in _coloured)
                Draw(canvas, letters, x, y, outline);
        }

        Draw(canvas, _main, x, y, Brushes.Fill(ink.Colour, ink.Shader));
        foreach (var (letters, colour) in _coloured)
            Draw(canvas, letters, x, y, Brushes.Fill(colour with { Alpha = (byte)(colour.Alpha * ink.Colour.Alpha / 255) }));
    }

    public override void Dispose()
    {
        _main?.Dispose();
        foreach (var (letters, _) in _coloured)
            letters?.Dispose();
        base.Dispose();
    }

    private static void Draw(SKCanvas canvas, SKTextBlob? letters, float x, float y, SKPaint paint)
    {
        if (letters != null)
            canvas.DrawText(letters, x, y, paint);
    }
}
