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
