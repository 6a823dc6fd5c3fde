using System.Numerics;
using Engine.Display;
using SkiaSharp;

namespace Engine.Widgets.Texts;

/// <summary>A text as part of a widget. It is laid out anew only when something spoils the old layout.</summary>
internal sealed class TextPart
{
    /// <summary>Letters shrink by up to this factor before a text is cut with dots.</summary>
    private const float LeastPart = 0.84f;

    /// <summary>The smallest letters, unless a style allows smaller ones.</summary>
    private const float LeastSize = 16;

    private TextLayout? _layout;
    private float _room;

    /// <summary>What it is written in, smaller than <see cref="Style"/> where there is little room.</summary>
    private TextStyle _written = Widgets.Text.Body;

    public string Text { get; set { if (field != value) { field = value; Spoil(); } } } = "";

    public TextStyle Style { get; set { if (field != value) { field = value; Spoil(); } } } = Widgets.Text.Body;

    /// <summary>The most lines there may be; 0 is any number.</summary>
    public int Lines { get; set { if (field != value) { field = value; Spoil(); } } } = 1;

    /// <summary>The size down to which letters shrink before the text is cut, where that may be more than a little.</summary>
    public float? Smallest { get; set; }

    public TextAlign Align { get; set { if (field != value) { field = value; Spoil(); } } }

    /// <summary>Whether the room last measured for was too small for all of it.</summary>
    public bool IsCut => _layout?.IsCut == true;

    public Vector2 Measure(float room)
    {
        var layout = LayOut(room);
        return new Vector2(MathF.Ceiling(layout.Width), layout.Height);
    }

    /// <param name="down">Where it stands in a higher box: 0 is the top, 1 the bottom.</param>
    public void Draw(Painter painter, SKRect box, in TextInk ink, float down = 0.5f)
    {
        if (Text.Length == 0)
            return;

        var layout = LayOut(box.Width);
        var corner = CornerIn(box, down, layout);
        if (!painter.IsMute)
            layout.Draw(painter.Canvas, corner.X, corner.Y, ink);

        painter.Written?.Add(AsWritten(painter, SKRect.Create(corner.X, corner.Y, layout.Width, layout.Height)));
    }

    private WrittenText AsWritten(Painter painter, SKRect place)
    {
        var runs = new Store<TextRun>();
        TextTags.Read(Text, _written, runs);
        var smallest = _written.Size;
        for (var i = 0; i < runs.Count; i++)
            smallest = Math.Min(smallest, runs[i].Size);

        var canvas = painter.Canvas;
        return new WrittenText(
            painter.Widget!,
            TextTags.Strip(Text),
            canvas.TotalMatrix.MapRect(place),
            canvas.DeviceClipBounds,
            smallest * painter.PixelsPerUnit,
            IsCut);
    }

    /// <summary>What the text covers in the box.</summary>
    public SKRect Bounds(SKRect box, float down)
    {
        var layout = LayOut(box.Width);
        var corner = CornerIn(box, down, layout);
        return SKRect.Create(corner.X, corner.Y, layout.Width, layout.Height);
    }

    /// <summary>What each letter covers in the box, or the whole text where letters hang together.</summary>
    public List<SKRect> LetterBounds(SKRect box, float down)
    {
        var bounds = Bounds(box, down);
        var cells = TextLayout.LetterCells(Text, Style, new TextBox(box.Width, Lines, Align));
        return cells.Count == 0
            ? [bounds]
            : cells.ConvertAll(cell => SKRect.Create(bounds.Left + cell.Left, bounds.Top + cell.Top, cell.Width, cell.Height));
    }

    private SKPoint CornerIn(SKRect box, float down, TextLayout layout)
    {
        var spare = box.Width - layout.Width;
        var side = Align switch
        {
            TextAlign.Middle => 0.5f,
            TextAlign.End => layout.IsRightToLeft ? 0f : 1f,
            _ => layout.IsRightToLeft ? 1f : 0f,
        };
        return new SKPoint(box.Left + spare * side, box.Top + (box.Height - layout.Height) * down);
    }

    private TextLayout LayOut(float room)
    {
        if (_layout != null)
        {
            // A text that was not broken, cut or shrunk looks the same in any room that holds it, and a shrunk one in any smaller room.
            var isWhole = !_layout.IsCut && _layout.Width <= _room;
            if (room == _room
                || (isWhole && _layout.Width <= room && (room <= _room || (_layout.LineCount == 1 && ReferenceEquals(_written, Style)))))
                return _layout;

            _layout.Dispose();
        }

        _room = room;
        _written = Style;
        _layout = TextLayout.Create(Text, Style, new TextBox(room, Lines, Align));
        var smallest = Smallest ?? MathF.Max(LeastPart * Style.Size, LeastSize);
        while (_layout.IsCut && _written.Size > smallest)
        {
            _layout.Dispose();
            _written = _written with { Size = MathF.Max(_written.Size - 1, smallest) };
            _layout = TextLayout.Create(Text, _written, new TextBox(room, Lines, Align));
        }

        return _layout;
    }

    private void Spoil()
    {
        _layout?.Dispose();
        _layout = null;
    }
}
