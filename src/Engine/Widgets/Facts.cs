/*
 * Small composite widgets that show figures with their names. Fact, StatBar and SectionHead hold
 * ready-made child widgets and arrange them once in the constructor; their text properties pass
 * straight through to those children, so no second copy of a value has to be kept in step.
 * LevelSteps instead paints itself: its setters pass through Write, which decides between drawn
 * steps and a written "Level / Most", and measuring and painting then follow that decision.
 */
using System.Numerics;
using Engine.Display;
using Engine.Widgets.Texts;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>A number with what it is above it, and what it means below: "Army · 2.9k · yours 4.2k".</summary>
public sealed class Fact : Column
{
    /// <summary>
    /// Property initializers run before the constructor body, so the labels declared below already
    /// exist when they are listed here.
    /// </summary>
    public Fact() => Children = [CaptionText, ValueText, AboutText];

    public Label CaptionText { get; } = new() { Style = Text.Small };
    public Label ValueText { get; } = new() { Style = Text.Thing };
    /// <summary>
    /// Starts switched off because it has no text yet; the setters of About and AboutTerm switch it
    /// on.
    /// </summary>
    public Label AboutText { get; } = new() { Style = Text.Small, Lines = 3, Active = false };

    /// <summary>The name of the text above the number.</summary>
    public string? Term { get => CaptionText.Term; set => CaptionText.Term = value; }

    /// <summary>The name of the text below it.</summary>
    public string? AboutTerm
    {
        get => AboutText.Term;
        set
        {
            AboutText.Term = value;
            // About and AboutTerm both set Active, so the one assigned last decides: a null term
            // hides the label even if it still holds text.
            AboutText.Active = value != null;
        }
    }

    public string Caption { get => CaptionText.Text; set => CaptionText.Text = value; }

    public string Value { get => ValueText.Text; set => ValueText.Text = value; }

    public string About
    {
        get => AboutText.Text;
        set
        {
            AboutText.Text = value;
            // An empty text hides the label. The value must not be null, as its length is read.
            AboutText.Active = value.Length > 0;
        }
    }
}

/// <summary>A share with its name and its number above the bar.</summary>
public sealed class StatBar : Column
{
    public StatBar()
    {
        Gap = 6;
        // The name grows into the spare width, which pushes the number to the right end of the
        // row.
        Children = [new Row { Gap = 10, Children = [IconImage, NameText, ValueText] }, Bar];
    }

    public Image IconImage { get; } = new() { Width = 24, Height = 24, Tint = Theme.Pale, Active = false };
    public Label NameText { get; } = new() { Style = Text.Body, Grow = 1 };
    public Label ValueText { get; } = new() { Style = Text.Strong };
    public ProgressBar Bar { get; } = new() { Colour = Theme.Pale };

    public string Caption { get => NameText.Text; set => NameText.Text = value; }

    public string? Term { get => NameText.Term; set => NameText.Term = value; }

    public string Value { get => ValueText.Text; set => ValueText.Text = value; }

    /// <summary>From 0 to 1.</summary>
    public float Share { get => Bar.Value; set => Bar.Value = value; }

    public Colour Colour { get => Bar.Colour; set => Bar.Colour = value; }

    public Picture? Icon
    {
        get => IconImage.Picture;
        set
        {
            IconImage.Picture = value;
            // Without a picture the icon is switched off; it starts that way too.
            IconImage.Active = value != null;
        }
    }
}

/// <summary>The name of a part of a screen, and at its right end what the part comes to.</summary>
public sealed class SectionHead : Row
{
    public SectionHead()
    {
        Gap = Theme.Gap;
        Margin = new Edges(2, 0, 2, 10);
        // The middle row takes the spare width, so AboutText stays beside the title while SumText
        // sits at the right end.
        Children = [TitleText, new Row { Grow = 1, Children = [AboutText] }, SumText];
    }

    public Label TitleText { get; } = new() { Style = Text.Section };

    /// <summary>What holds for all of the part.</summary>
    public Label AboutText { get; } = new() { Style = Text.Muted };
    public Label SumText { get; } = new() { Style = Text.Muted };

    public string? Term { get => TitleText.Term; set => TitleText.Term = value; }

    public string Title { get => TitleText.Text; set => TitleText.Text = value; }

    public string Sum { get => SumText.Text; set => SumText.Text = value; }
}

/// <summary>How far something is developed: upright steps, or "12 / 15" where there are too many of them.</summary>
public sealed class LevelSteps : Widget
{
    /// <summary>
    /// Ten levels are still drawn as steps; from eleven on they are written.
    /// </summary>
    private const int MostSteps = 10;
    private const float StepWidth = 8;
    private const float StepHeight = 18;
    private const float StepGap = 4;

    /// <summary>
    /// Doubles as the mode switch: empty means steps are drawn, anything else is shown in their
    /// place. Only Write changes it.
    /// </summary>
    private readonly TextPart _text = new() { Style = Text.Muted };

    public int Level
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Write();
        }
    }

    /// <summary>The highest level.</summary>
    public int Most
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Write();
        }
    }

    /// <summary>For narrow rows: the numbers, however few levels there are.</summary>
    public bool IsWritten
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Write();
        }
    }

    public override string? VisibleText => _text.Text.Length > 0 ? _text.Text : null;

    /// <summary>
    /// Text is measured without a width limit, so it asks for one full line whatever the room. Five
    /// steps need 5 * (8 + 4) - 4 = 56, since no gap follows the last; with Most at 0 the sum would
    /// be -4, hence the lower bound of 0.
    /// </summary>
    protected override Vector2 MeasureContent(Vector2 room) => _text.Text.Length > 0
        ? _text.Measure(float.PositiveInfinity)
        : new Vector2(Math.Max(Most * (StepWidth + StepGap) - StepGap, 0), StepHeight);

    protected internal override void Paint(Painter painter)
    {
        if (_text.Text.Length > 0)
        {
            _text.Draw(painter, PaintBounds, new TextInk(Theme.Muted));
            return;
        }

        for (var i = 0; i < Most; i++)
        {
            // Steps start every 12 units and stand in the middle of the height: in a widget 30
            // high they begin at (30 - 18) / 2 = 6.
            var step = SKRect.Create(i * (StepWidth + StepGap), (Size.Y - StepHeight) / 2, StepWidth, StepHeight);
            painter.Canvas.DrawRoundRect(step, 2, 2, Brushes.Fill(i < Level ? Theme.Pale : Theme.Well));
            // Steps not yet reached also get an edge. The rectangle shrinks by half the line's
            // width, so the line stays inside the step instead of straddling its border.
            if (i >= Level)
                painter.Canvas.DrawRoundRect(SKRect.Inflate(step, -0.5f, -0.5f), 1.5f, 1.5f, Brushes.Line(Theme.EdgeBright, 1));
        }
    }

    private void Write()
    {
        // Level 3 of 5 leaves the text empty and gives steps; 12 of 15 gives "12 / 15". Layout is
        // asked for as well, because the two forms differ in size.
        _text.Text = IsWritten || Most > MostSteps ? $"{Level} / {Most}" : "";
        Redraw();
        LayoutChanged();
    }
}
