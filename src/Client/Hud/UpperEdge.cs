using Engine.Widgets;

namespace Client.Hud;

/// <summary>
/// Panels side by side at the upper edge. The one in the middle makes room where a country has a long name, or much lies at the left.
/// </summary>
internal sealed class UpperEdge : Widget
{
    /// <summary>Of each panel, so that all of them end on one line.</summary>
    internal const float PanelHeight = 72;

    private const float Gap = 16;

    private readonly Widget _left;
    private readonly Widget _middle;
    private readonly Widget _right;

    public UpperEdge(Widget left, Widget middle, Widget right)
    {
        (_left, _middle, _right) = (left, middle, right);
        (Anchors, Margin, Height) = (Anchors.TopEdge, new Edges(24, 20, 24, 0), PanelHeight);
        Children = [left, middle, right];
    }

    protected override void ArrangeContent()
    {
        var (left, middle, right) = (_left.Measure(Size), _middle.Measure(Size), _right.Measure(Size));
        var most = Size.X - right.X - Gap - middle.X;
        Arrange(_left, 0, 0, left);
        Arrange(_middle, MathF.Max(MathF.Min((Size.X - middle.X) / 2, most), left.X + Gap), 0, middle);
        Arrange(_right, Size.X - right.X, 0, right);
    }
}
