/*
 * Lays out the texts that PlainLayout turns down, using the text kit's TextBlock. The constructor
 * keeps runs, style and box, builds the block once and takes the measures from it. Colours are
 * part of the block, so Draw builds it again whenever the ink differs from the last one, while
 * size and shift stay as first measured.
 */
using SkiaSharp;
using Topten.RichTextKit;

namespace Engine.Widgets.Texts;

/// <summary>A text in any script, from right to left too, laid out by the text kit.</summary>
internal sealed class ShapedLayout : TextLayout
{
    // The text kit counts line heights in those of the font.
    private const float FontLineHeight = 1.21f;

    private static readonly TextPaintOptions Options = new()
    {
        Edging = SKFontEdging.Antialias,
        SubpixelPositioning = true,
        Hinting = SKFontHinting.None,
    };

    private readonly TextRun[] _runs;
    private readonly TextStyle _style;
    private readonly TextBox _box;
    private readonly float _shift;
    private TextBlock _block;
    private TextInk _ink;

    static ShapedLayout() => TextKitFonts.Use();

    public ShapedLayout(Store<TextRun> runs, TextStyle style, TextBox box)
    {
        // The store is shared by the thread and refilled for the next text, but Build needs the
        // runs again later, so they are copied.
        _runs = new TextRun[runs.Count];
        for (var i = 0; i < _runs.Length; i++)
            _runs[i] = runs[i];
        _style = style;
        _box = box;
        _ink = new TextInk(style.Colour);
        _block = Build();

        // Fonts of other scripts are taller than ours. Keeping the height keeps every screen in place when the language changes.
        var expected = style.Size * style.LineHeight * _block.LineCount;
        // Negative where the font is taller: 48 expected and 54 measured give -3, which spreads
        // the surplus evenly above and below.
        _shift = (expected - _block.MeasuredHeight) / 2;
        Width = _block.MaxWidth ?? _block.MeasuredWidth;
        Height = expected;
        LineCount = _block.LineCount;
        IsCut = _block.Truncated;
        IsRightToLeft = StartsAtRight(_runs);
    }

    public TextBlock Block => _block;

    public override void Draw(SKCanvas canvas, float x, float y, in TextInk ink)
    {
        if (ink != _ink)
        {
            _ink = ink;
            _block = Build();
        }

        _block.Paint(canvas, new SKPoint(x, y + _shift), Options);
    }

    private TextBlock Build()
    {
        var block = new TextBlock
        {
            MaxWidth = float.IsInfinity(_box.Width) ? null : _box.Width,
            MaxLines = _box.Lines > 0 ? _box.Lines : null,
            BaseDirection = TextDirection.Auto,
            Alignment = _box.Align switch
            {
                TextAlign.Middle => TextAlignment.Center,
                TextAlign.End => StartsAtRight(_runs) ? TextAlignment.Left : TextAlignment.Right,
                _ => TextAlignment.Auto,
            },
        };

        foreach (var run in _runs)
        {
            // A run's own colour fades with the ink: alpha 128 under an ink alpha of 128 gives 64.
            var colour = run.Colour is { } own ? own with { Alpha = (byte)(own.Alpha * _ink.Colour.Alpha / 255) } : _ink.Colour;
            block.AddText(run.Text, new Style
            {
                FontFamily = TextKitFonts.Family,
                FontSize = run.Size,
                FontWeight = (int)run.Weight,
                FontItalic = run.Slanted,
                LineHeight = _style.LineHeight / FontLineHeight,
                LetterSpacing = _style.Spacing * run.Size,
                TextColor = Brushes.ToSkia(colour),
                HaloColor = _ink.OutlineWidth > 0 ? Brushes.ToSkia(_ink.Outline) : SKColors.Empty,
                HaloWidth = _ink.OutlineWidth,
            });
        }

        // Lines are aligned with each other; the place of the whole text in its box is up to the widget.
        block.Layout();
        // Alignment works within MaxWidth, so that shrinks to the widest line: 120.2 in a room of
        // 300 gives 121. The extra half unit keeps rounding from breaking a line anew.
        if (block.MaxWidth is { } room && block.MeasuredWidth < room)
            block.MaxWidth = MathF.Ceiling(block.MeasuredWidth + 0.5f);
        return block;
    }

    private static bool StartsAtRight(TextRun[] runs)
    {
        // The first letter decides. Digits, spaces and signs before it are passed over, and a text
        // without letters counts as left to right.
        foreach (var run in runs)
            foreach (var letter in run.Text)
                if (char.IsLetter(letter))
                    return letter is (>= '\u0590' and <= '\u08FF') or (>= '\uFB1D' and <= '\uFEFC');
        return false;
    }
}
