using Engine.Display;
using Foundation.Values;

namespace Engine.Widgets;

/// <summary>The flag of a country, with the thin dark edge that keeps white flags apart from bright ground.</summary>
public class Flag : Image
{
    private static readonly BoxStyle Frame = new() { Edge = Colour.Black.WithOpacity(0.45f), Radius = 3 };

    public Flag()
    {
        (Width, Height) = (32, 24);
        Radius = 3;
    }

    protected internal override void Paint(Painter painter)
    {
        base.Paint(painter);
        if (Drawing != null)
            Frame.Paint(painter, Boxes.SnapAsPicture(painter, PaintBounds));
    }
}
