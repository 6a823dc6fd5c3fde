using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets.Texts;

/// <summary>A text brought into lines once, to be drawn many times.</summary>
public abstract class TextLayout : IDisposable
{
    [ThreadStatic]
    private static Store<TextRun>? _runs;

    public float Width { get; protected init; }

    public float Height { get; protected init; }

    public int LineCount { get; protected init; }

    /// <summary>Whether some of the text had no room.</summary>
    public bool IsCut { get; protected init; }

    /// <summary>Whether the text begins at the right, as Arabic and Hebrew do.</summary>
    public bool IsRightToLeft { get; protected init; }

    /// <summary>Reads the fonts, so that the first screen with texts needn't wait for them.</summary>
    public static void WakeUp()
    {
        foreach (var weight in Enum.GetValues<FontWeight>())
            Create("A", new TextStyle { Size = 1, Weight = weight }, TextBox.Free).Dispose();
    }

    public static TextLayout Create(string text, TextStyle style, TextBox box)
    {
        var runs = Read(text, style);
        return (TextLayout?)PlainLayout.TryCreate(runs, style, box) ?? new ShapedLayout(runs, style, box);
    }

    /// <summary>The cells of the single letters, or none in scripts whose letters hang together.</summary>
    internal static List<SKRect> LetterCells(string text, TextStyle style, TextBox box)
    {
        var setter = Typesetter.Current;
        if (!setter.TryShape(Read(text, style), style))
            return [];

        setter.BreakLines(box, style);
        return setter.LetterCells();
    }

    /// <summary>Draws the text with its top left corner at the given place.</summary>
    public abstract void Draw(SKCanvas canvas, float x, float y, in TextInk ink);

    public virtual void Dispose() => GC.SuppressFinalize(this);

    private static Store<TextRun> Read(string text, TextStyle style)
    {
        var runs = _runs ??= new();
        if (TextTags.IsIn(text))
        {
            TextTags.Read(text, style, runs);
        }
        else
        {
            runs.Clear();
            if (text.Length > 0)
                runs.Add(new TextRun(style.Capitals ? text.ToUpperInvariant() : text, style.Weight, false, style.Size, null));
        }

        return runs;
    }
}

/// <summary>The room a text may fill. What does not fit ends in three dots.</summary>
/// <param name="Width">Where lines break.</param>
/// <param name="Lines">The most lines there may be; 0 is any number.</param>
public readonly record struct TextBox(float Width = float.PositiveInfinity, int Lines = 0, TextAlign Align = TextAlign.Start)
{
    /// <summary>One line as long as its text.</summary>
    public static TextBox Free => new(float.PositiveInfinity);
}

/// <summary>Where a text stands in a wider box. Start is the left side, and the right side for scripts that begin there.</summary>
public enum TextAlign
{
    Start,
    Middle,
    End,
}

/// <summary>What a text is drawn with. Marks inside the text keep their own colours, but fade with it.</summary>
/// <param name="OutlineWidth">How far the outline reaches beyond the letters; 0 is none.</param>
/// <param name="Shader">A colour run over the whole text, which takes the place of the plain colour.</param>
public readonly record struct TextInk(Colour Colour, Colour Outline = default, float OutlineWidth = 0, SKShader? Shader = null);
