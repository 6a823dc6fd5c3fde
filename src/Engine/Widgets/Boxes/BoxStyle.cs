using Engine.Display;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>The surface of a panel, card or control: a rounded box with an edge and a shadow.</summary>
public sealed record BoxStyle
{
    public Colour Fill { get; init; }

    /// <summary>The fill at the lower edge, where it changes on the way down.</summary>
    public Colour? FillBelow { get; init; }

    public Colour Edge { get; init; }

    public float EdgeWidth { get; init; } = 1;

    public float Radius { get; init; } = Theme.Radius;

    /// <summary>Of the lower corners, where they differ: a tab stands flat on its panel.</summary>
    public float? RadiusBelow { get; init; }

    public Shadow Shadow { get; init; }

    /// <summary>How far it paints beyond its rectangle.</summary>
    public float Reach => Shadow.Colour.Alpha > 0 ? Shadow.Reach : 0;

    public bool IsOpaque => Fill.Alpha == byte.MaxValue && FillBelow is not { Alpha: < byte.MaxValue } && Radius == 0;

    /// <summary>The box on its way to look like another one.</summary>
    public BoxStyle Towards(BoxStyle other, float share)
    {
        if (share <= 0 || this == other)
            return this;

        if (share >= 1)
            return other;

        return new BoxStyle
        {
            Fill = Fade(Fill, other.Fill),
            FillBelow = FillBelow == null && other.FillBelow == null ? null : Fade(FillBelow ?? Fill, other.FillBelow ?? other.Fill),
            Edge = Fade(Edge, other.Edge),
            EdgeWidth = float.Lerp(EdgeWidth, other.EdgeWidth, share),
            Radius = float.Lerp(Radius, other.Radius, share),
            RadiusBelow = RadiusBelow == null && other.RadiusBelow == null
                ? null
                : float.Lerp(RadiusBelow ?? Radius, other.RadiusBelow ?? other.Radius, share),
            Shadow = Shadow.Towards(other.Shadow, share),
        };

        // What can't be seen has no colour to mix in.
        Colour Fade(Colour from, Colour to) =>
            from.Alpha == 0 ? to.WithOpacity(to.Alpha / 255f * share)
            : to.Alpha == 0 ? from.WithOpacity(from.Alpha / 255f * (1 - share))
            : from.Towards(to, share);
    }

    public void Paint(Painter painter, SKRect box) => Boxes.Paint(painter, Boxes.Snap(painter, box), this);
}
