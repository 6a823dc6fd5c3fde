using Engine.Display;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>A surface that other things stand on. Panels, cards and frames differ in their style only.</summary>
public class Box : Widget
{
    public BoxStyle Style { get; set { if (field != value) { field = value; Redraw(); } } } = BoxStyles.Panel;

    public override SKRect PaintBounds
    {
        get
        {
            var bounds = base.PaintBounds;
            bounds.Inflate(Style.Reach, Style.Reach);
            return bounds;
        }
    }

    public override bool IsOpaque => Style.IsOpaque;

    protected internal override void Paint(Painter painter) => Style.Paint(painter, base.PaintBounds);
}

/// <summary>The dark plate that a screen, a pop-up or a part of the frame around the map stands on. Clicks end at it.</summary>
public class Panel : Box
{
    public Panel()
    {
        CatchesPointer = true;
        Padding = Theme.BigGap;
    }
}

/// <summary>A smaller plate on a panel: one thing among others of its kind.</summary>
public class Card : Box
{
    public Card()
    {
        Style = BoxStyles.Card;
        Padding = Theme.Gap;
    }
}
