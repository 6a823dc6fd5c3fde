using Foundation.Values;
using HarfBuzzSharp;
using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Engine.Widgets.Texts;

/// <summary>
/// Turns letters into placed glyphs and breaks them into lines. One works for all texts of a thread, so setting a text makes no lists.
/// </summary>
internal sealed class Typesetter
{
    /// <summary>The share of the widest line that the last one should cover, if its words can be had from the lines above.</summary>
    private const float LeastOfLastLine = 0.3f;

    /// <summary>Rounding errors in the width of a text: a box may be exactly as wide as it.</summary>
    private const float Rounding = 0.01f;

    private static readonly Feature[] NoKerning = [new(new Tag('k', 'e', 'r', 'n'), 0)];

    [ThreadStatic]
    private static Typesetter? _current;

    private readonly Buffer _buffer = new();
    private readonly SKTextBlobBuilder _builder = new();
    private readonly Store<Glyph> _glyphs = new();
    private readonly Store<Line> _lines = new();
    private Store<TextRun> _runs = new();

    public static Typesetter Current => _current ??= new Typesetter();

    /// <summary>Colours that marks in the text ask for.</summary>
    public Store<Colour> Colours { get; } = new();

    public float Width { get; private set; }

    public float Height { get; private set; }

    public int LineCount => _lines.Count;

    /// <returns>False when our main font lacks a letter.</returns>
    public bool TryShape(Store<TextRun> runs, TextStyle style)
    {
        _glyphs.Clear();
        _runs = runs;
        Colours.Clear();

        for (var i = 0; i < runs.Count; i++)
        {
            if (runs[i].Colour is { } colour)
                Remember(colour);

            var text = runs[i].Text.AsSpan();
            for (var end = text.IndexOf('\n'); end >= 0; end = text.IndexOf('\n'))
            {
                if (!TryShape(text[..end].TrimEnd('\r'), i, style))
                    return false;

                _glyphs.Add(new Glyph { Run = i, Kind = GlyphKind.NewLine });
                text = text[(end + 1)..];
            }

            if (!TryShape(text, i, style))
                return false;
        }

        return true;
    }

    /// <returns>Whether some text had no room.</returns>
    public bool BreakLines(TextBox box, TextStyle style)
    {
        _lines.Clear();
        var isCut = FindLines(box);
        if (isCut)
            Shorten(box.Width);
        else
            KeepLastWordCompany(box);

        Width = 0;
        Height = 0;
        for (var l = 0; l < _lines.Count; l++)
        {
            ref var line = ref _lines[l];
            var size = style.Size;
            for (var i = line.Start; i < line.End; i++)
                size = Math.Max(size, _runs[_glyphs[i].Run].Size);

            line.Baseline = Height + size * (style.LineHeight / 2 + FontFace.BaselineBelowMiddle);
            Height += size * style.LineHeight;
            Width = Math.Max(Width, line.Width);
        }

        for (var l = 0; l < _lines.Count; l++)
        {
            var spare = Width - _lines[l].Width;
            _lines[l].Left = box.Align switch { TextAlign.Middle => spare / 2, TextAlign.End => spare, _ => 0 };
        }

        return isCut;
    }

    /// <summary>The placed glyphs that have the given colour of their own, or none.</summary>
    public SKTextBlob? Build(Colour? colour)
    {
        var any = false;
        for (var l = 0; l < _lines.Count; l++)
        {
            ref var line = ref _lines[l];
            var x = line.Left;
            for (var i = line.Start; i < line.End;)
            {
                var run = _glyphs[i].Run;
                var end = i;
                while (end < line.End && _glyphs[end].Run == run)
                    end++;

                var look = _runs[run];
                if (look.Colour == colour)
                {
                    any = true;
                    var buffer = _builder.AllocateRawPositionedRun(Fonts.Of(look.Weight).At(look.Size, look.Slanted), end - i);
                    Place(i, end, x, line.Baseline, buffer.Glyphs, buffer.Positions);
                }

                for (; i < end; i++)
                    x += _glyphs[i].Advance;
            }
        }

        return any ? _builder.Build() : null;
    }

    /// <summary>The cell of each letter, from its ascent to its descent.</summary>
    public List<SKRect> LetterCells()
    {
        var cells = new List<SKRect>();
        for (var l = 0; l < _lines.Count; l++)
        {
            ref var line = ref _lines[l];
            var x = line.Left;
            for (var i = line.Start; i < line.End; i++)
            {
                var size = _runs[_glyphs[i].Run].Size;
                if (_glyphs[i] is { Kind: not GlyphKind.Space, Advance: > 0 and var width })
                    cells.Add(new SKRect(x, line.Baseline - size * FontFace.Ascent, x + width, line.Baseline + size * FontFace.Descent));

                x += _glyphs[i].Advance;
            }
        }

        return cells;
    }

    private void Remember(Colour colour)
    {
        for (var i = 0; i < Colours.Count; i++)
            if (Colours[i] == colour)
                return;

        Colours.Add(colour);
    }

    private void Place(int start, int end, float x, float baseline, Span<ushort> glyphs, Span<SKPoint> positions)
    {
        for (var i = start; i < end; i++)
        {
            var glyph = _glyphs[i];
            glyphs[i - start] = glyph.Id;
            positions[i - start] = new SKPoint(x + glyph.X, baseline - glyph.Y);
            x += glyph.Advance;
        }
    }

    private bool TryShape(ReadOnlySpan<char> text, int run, TextStyle style)
    {
        if (text.IsEmpty)
            return true;

        var look = _runs[run];
        var face = Fonts.Of(look.Weight);
        _buffer.ClearContents();
        _buffer.AddUtf16(text);
        _buffer.GuessSegmentProperties();
        if (_buffer.Direction != HarfBuzzSharp.Direction.LeftToRight)
            return false;

        // Kerning would pull a point towards some figures and not towards others.
        if (style.EvenFigures && text.ContainsAnyInRange('0', '9'))
            face.Shaper.Shape(_buffer, NoKerning);
        else
            face.Shaper.Shape(_buffer);

        var infos = _buffer.GetGlyphInfoSpan();
        var places = _buffer.GetGlyphPositionSpan();
        var scale = look.Size / face.UnitsPerEm;
        var spacing = style.Spacing * look.Size;
        for (var i = 0; i < infos.Length; i++)
        {
            var id = infos[i].Codepoint;
            if (id == 0)
                return false;

            var glyph = new Glyph
            {
                Id = (ushort)id,
                Run = run,
                X = places[i].XOffset * scale,
                Y = places[i].YOffset * scale,
                Advance = places[i].XAdvance * scale,
                Kind = text[(int)infos[i].Cluster] switch
                {
                    ' ' => GlyphKind.Space,
                    '·' when infos[i].Cluster == 0 || text[(int)infos[i].Cluster - 1] == ' ' => GlyphKind.Dot,
                    // A minus belongs to its number.
                    '-' when infos[i].Cluster == 0 || text[(int)infos[i].Cluster - 1] == ' ' => GlyphKind.Letter,
                    '-' or '/' or '–' or '—' => GlyphKind.MayBreakAfter,
                    _ => GlyphKind.Letter,
                },
            };

            if (style.EvenFigures && face.FigureAdvance(id) is { } own)
            {
                glyph.Advance = face.FigureWidth * look.Size;
                glyph.X = (face.FigureWidth - own) * look.Size / 2;
            }

            // Accents stand on the letter before them and take no room.
            if (glyph.Advance > 0)
                glyph.Advance += spacing;

            _glyphs.Add(glyph);
        }

        return true;
    }

    private bool FindLines(TextBox box)
    {
        var start = 0;
        while (true)
        {
            var width = 0f;
            var inked = 0f;
            var dotted = 0f;
            var inkEnd = start;
            var (breakAt, breakEnd, breakWidth) = (-1, start, 0f);
            var i = start;
            for (; i < _glyphs.Count; i++)
            {
                var glyph = _glyphs[i];
                if (glyph.Kind == GlyphKind.NewLine)
                    break;

                width += glyph.Advance;
                if (glyph.Kind is GlyphKind.Space or GlyphKind.Dot)
                {
                    (breakAt, breakEnd, breakWidth) = (i + 1, inkEnd, inked);
                    if (glyph.Kind == GlyphKind.Dot)
                        dotted = width;

                    continue;
                }

                if (width > box.Width + Rounding && i > start && box.Lines != 1)
                    break;

                (inked, inkEnd) = (width, i + 1);
                if (glyph.Kind == GlyphKind.MayBreakAfter)
                    (breakAt, breakEnd, breakWidth) = (inkEnd, inkEnd, inked);
            }

            var isLast = i == _glyphs.Count;
            var isNewLine = !isLast && _glyphs[i].Kind == GlyphKind.NewLine;
            if (!isLast && !isNewLine && breakAt > start)
            {
                _lines.Add(new Line { Start = start, End = breakEnd, Width = breakWidth });
                i = breakAt;
            }
            else
                _lines.Add(new Line { Start = start, End = i, Width = Math.Max(inked, dotted) });

            if (isLast)
                return box.Lines == 1 && inked > box.Width + Rounding;

            start = isNewLine ? i + 1 : i;
            if (box.Lines > 0 && _lines.Count == box.Lines)
                return start < _glyphs.Count;
        }
    }

    /// <summary>
    /// Avoids a single short word on the last line: then all lines break a little earlier, if that needs no further line.
    /// </summary>
    private void KeepLastWordCompany(TextBox box)
    {
        var count = _lines.Count;
        if (count < 2 || _glyphs[_lines[count - 1].Start - 1].Kind == GlyphKind.NewLine)
            return;

        var widest = WidestLine();
        var (least, width) = (widest * LeastOfLastLine, widest);
        while (_lines[count - 1].Width < least)
        {
            var last = width;
            width = WidestLine() - 1;
            _lines.Clear();
            if (!FindLines(box with { Width = width }) && _lines.Count == count)
                continue;

            _lines.Clear();
            FindLines(box with { Width = last });
            return;
        }
    }

    private float WidestLine()
    {
        var widest = 0f;
        for (var l = 0; l < _lines.Count; l++)
            widest = Math.Max(widest, _lines[l].Width);

        return widest;
    }

    private void Shorten(float room)
    {
        ref var line = ref _lines[_lines.Count - 1];
        var run = line.End > line.Start ? _glyphs[line.End - 1].Run : 0;
        var face = Fonts.Of(_runs[run].Weight);
        var dots = new Glyph { Id = face.Dots, Run = run, Advance = face.DotsWidth * _runs[run].Size };

        var width = 0f;
        var end = line.Start;
        var kept = 0f;
        for (var i = line.Start; i < line.End && width + _glyphs[i].Advance + dots.Advance <= room; i++)
        {
            width += _glyphs[i].Advance;
            if (_glyphs[i].Kind == GlyphKind.Space)
                continue;

            end = i + 1;
            kept = width;
        }

        // Everything behind the dots is dropped: there is no room for it in any case.
        _glyphs.CutTo(end);
        _glyphs.Add(dots with { Run = end > line.Start ? _glyphs[end - 1].Run : run });
        line.End = end + 1;
        line.Width = kept + dots.Advance;
    }

    private enum GlyphKind : byte
    {
        Letter,
        Space,

        /// <summary>Between two things. Left out at the end of a line.</summary>
        Dot,
        MayBreakAfter,
        NewLine,
    }

    private record struct Glyph
    {
        public ushort Id;
        public GlyphKind Kind;
        public int Run;
        public float X;
        public float Y;
        public float Advance;
    }

    private struct Line
    {
        public int Start;
        public int End;
        public float Width;
        public float Left;
        public float Baseline;
    }
}
