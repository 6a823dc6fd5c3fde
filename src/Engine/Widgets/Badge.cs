using System.Numerics;
using Engine.Display;
using Engine.Widgets.Texts;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>The small sign on the corner of a button that says how many things wait there. Empty, it can't be seen.</summary>
public sealed class Badge : Widget
{
    private const float Diameter = 22;

    private readonly TextPart _text = new() { Style = Widgets.Text.Badge, Align = TextAlign.Middle };

    public Badge()
    {
        Floats = true;
        Anchors = Anchors.TopRight;
        Pivot = new Vector2(0.5f);
        Offset = new Vector2(-4, -4);

        // It covers a corner of its button, and a click there counts for the button.
        CatchesPointer = true;
    }

    public string Text
    {
        get => _text.Text;
        set
        {
            if (_text.Text == value)
                return;

            _text.Text = value;
            Redraw();
            LayoutChanged();
        }
    }

    public Colour Colour { get; set { if (field != value) { field = value; Redraw(); } } } = Theme.Bad;

    public override string? VisibleText => Text;

    protected override Vector2 MeasureContent(Vector2 room) =>
        Text.Length == 0 ? Vector2.Zero : new Vector2(MathF.Max(_text.Measure(float.PositiveInfinity).X + 12, Diameter), Diameter);

    protected internal override void Paint(Painter painter)
    {
        if (Text.Length == 0)
            return;

        var box = new SKRect(0, 0, Size.X, Size.Y);
        painter.Canvas.DrawRoundRect(box, Size.Y / 2, Size.Y / 2, Brushes.Fill(Colour));
        _text.Draw(painter, box, new TextInk(Theme.Ink));
    }
}
