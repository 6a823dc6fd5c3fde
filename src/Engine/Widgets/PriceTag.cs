/*
 * Shows a picture and a price side by side, both tinted by whether the player can pay. Measuring
 * and painting share IconRoom, so the width asked for matches where the text starts. Setters that
 * can change the size also ask for a new layout; IsAffordable changes only the colour and just
 * redraws.
 */
using System.Numerics;
using Engine.Display;
using Engine.Widgets.Pictures;
using Engine.Widgets.Texts;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>What something costs: a sign and a number, gold as long as the player can pay, red when not.</summary>
public sealed class PriceTag : Widget
{
    private const float IconGap = 6;

    private readonly TextPart _price = new() { Style = Widgets.Text.Strong };

    /// <summary>Already written as the player reads it, such as "48.62k$".</summary>
    public string Price
    {
        get => _price.Text;
        set
        {
            // Setting the same text again costs neither a redraw nor a layout.
            if (_price.Text == value)
                return;

            _price.Text = value;
            Redraw();
            LayoutChanged();
        }
    }

    public Picture? Icon { get; set { if (field != value) { field = value; Redraw(); LayoutChanged(); } } }

    public TextStyle Style
    {
        get => _price.Style;
        set
        {
            // Not compared first, so even an equal style causes a new layout.
            _price.Style = value;
            Redraw();
            LayoutChanged();
        }
    }

    public bool IsAffordable { get; set { if (field != value) { field = value; Redraw(); } } } = true;

    public override string? VisibleText => Price;

    /// <summary>
    /// At text size 20 this is 20 * 1.2 + 6 = 30. The factor must match the side in Paint. It
    /// depends on Icon being set, so a picture that can't be found still leaves its gap.
    /// </summary>
    private float IconRoom => Icon == null ? 0 : Style.Size * 1.2f + IconGap;

    protected override Vector2 MeasureContent(Vector2 room) => _price.Measure(float.PositiveInfinity) + new Vector2(IconRoom, 0);

    protected internal override void Paint(Painter painter)
    {
        var colour = IsAffordable ? Theme.Gold : Theme.Bad;
        if (PictureLibrary.Find(Icon) is { } icon)
        {
            var side = Style.Size * 1.2f;
            // Centred in height: 40 high with a side of 24 starts at 8.
            icon.Draw(painter.Canvas, SKRect.Create(0, (Size.Y - side) / 2, side, side), icon.IsSign ? colour : Colour.White);
        }

        _price.Draw(painter, new SKRect(IconRoom, 0, Size.X, Size.Y), new TextInk(colour));
    }
}
