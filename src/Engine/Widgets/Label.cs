using System.Numerics;
using Engine.Display;
using Engine.Widgets.Texts;
using Foundation.Texts;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>
/// A text. It may hold the marks &lt;b&gt;, &lt;i&gt;, &lt;color=#RRGGBB&gt; and &lt;size=N%&gt;. One line unless <see cref="Lines"/>
/// allows more; what has no room ends in dots.
/// </summary>
public class Label : Widget, ITinted, ITranslated
{
    private readonly TextPart _text = new();

    public string Text
    {
        get => _text.Text;
        set
        {
            if (_text.Text == (value ?? ""))
                return;

            var before = HasSize ? _text.Measure(Size.X) : new Vector2(-1);
            _text.Text = value ?? "";

            // Numbers that count mostly keep their width, and then nothing around them has to move.
            if (HasSize && _text.Measure(Size.X) == before && !_text.IsCut)
                Redraw();
            else
                TextChanged();
        }
    }

    /// <summary>The name of a text that follows the player's language.</summary>
    public string? Term { get; set { field = value; ShowInLanguage(); } }

    public TextStyle Style
    {
        get => _text.Style;
        set
        {
            if (_text.Style == value)
                return;

            _text.Style = value;
            TextChanged();
        }
    }

    /// <summary>A colour of its own in place of that of its style.</summary>
    public Colour? Colour { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>Multiplies the colour: how controls fade their labels.</summary>
    public Colour Tint { get; set { if (field != value) { field = value; Redraw(); } } } = Foundation.Values.Colour.White;

    /// <summary>Clear means no outline.</summary>
    public Colour Outline { get; set { if (field != value) { field = value; Redraw(); } } }

    public float OutlineWidth { get; set { if (field != value) { field = value; Redraw(); } } } = 2;

    /// <summary>The most lines there may be; 0 is any number.</summary>
    public int Lines
    {
        get => _text.Lines;
        set
        {
            if (_text.Lines == value)
                return;

            _text.Lines = value;
            TextChanged();
        }
    }

    /// <summary>
    /// For names that may be long: letters shrink down to this size before the text is cut. By itself, a label lets them shrink only a
    /// little.
    /// </summary>
    public float Smallest { set => _text.Smallest = value; }

    /// <summary>Where a text of several lines breaks, though there is more room.</summary>
    public float MaxWidth { get; set { if (field != value) { field = value; LayoutChanged(); } } } = float.PositiveInfinity;

    public TextAlign Align
    {
        get => _text.Align;
        set
        {
            if (_text.Align == value)
                return;

            _text.Align = value;
            Redraw();
        }
    }

    /// <summary>Where the text stands in a label that is higher: 0 is the top, 1 the bottom.</summary>
    public float Down { get; set { if (field != value) { field = value; Redraw(); } } } = 0.5f;

    /// <summary>Whether a part of the text is cut off, so that a tooltip may help.</summary>
    public bool IsCut => _text.IsCut;

    public override string? VisibleText => TextTags.Strip(Text);

    public override SKRect PaintBounds
    {
        get
        {
            var bounds = base.PaintBounds;
            bounds.Inflate(OutlineWidth + 2, OutlineWidth + 2);
            return bounds;
        }
    }

    public void Translate(ITermTables terms)
    {
        if (Term != null)
            Text = terms.GetTranslation(Term) ?? Term;
    }

    protected override Vector2 MeasureContent(Vector2 room) => _text.Measure(MathF.Min(room.X, MaxWidth));

    protected internal override void Paint(Painter painter)
    {
        var box = new SKRect(Padding.Left, Padding.Top, Size.X - Padding.Right, Size.Y - Padding.Bottom);
        var ink = new TextInk((Colour ?? Style.Colour).Times(Tint), Outline, Outline.Alpha > 0 ? OutlineWidth : 0);
        if (this.Get<UIGradientEffect>() is { IsActive: true } gradient)
            PaintGradient(painter, gradient, box, ink);
        else
            _text.Draw(painter, box, ink, Down);
    }

    private void PaintGradient(Painter painter, UIGradientEffect gradient, SKRect box, TextInk ink) =>
        gradient.Paint(painter, PaintBounds, SpansOf(gradient, box), _ => _text.Draw(painter, box, ink, Down));

    private List<SKRect> SpansOf(UIGradientEffect gradient, SKRect box) => gradient.GradientStyle switch
    {
        GradientStyle.Fit => [_text.Bounds(box, Down)],
        GradientStyle.Split => _text.LetterBounds(box, Down),
        _ => [base.PaintBounds],
    };

    private void TextChanged()
    {
        Redraw();
        LayoutChanged();
    }
}
