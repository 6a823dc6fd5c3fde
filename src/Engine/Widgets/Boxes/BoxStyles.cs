using Foundation.Values;

namespace Engine.Widgets;

/// <summary>The surfaces of the game.</summary>
public static class BoxStyles
{
    public static readonly BoxStyle Panel = new()
    {
        Fill = Theme.Panel,
        Edge = Theme.Edge,
        Radius = Theme.PanelRadius,
        Shadow = Shadow.Panel,
    };

    /// <summary>A panel that tells of danger.</summary>
    public static readonly BoxStyle Alarm = Panel with { Edge = Theme.Bad.WithOpacity(0.55f) };

    /// <summary>A panel that offers what to do next.</summary>
    public static readonly BoxStyle Offer = Panel with { Edge = Theme.Gold.WithOpacity(0.5f) };

    public static readonly BoxStyle Card = new() { Fill = Theme.Raised, Edge = Theme.Edge };

    /// <summary>A hole that something lies in: a text field, the way of a slider.</summary>
    public static readonly BoxStyle Well = new() { Fill = Theme.Well, Edge = Theme.Divider, Radius = Theme.SmallRadius };

    /// <summary>Darkens what stands behind an open pop-up.</summary>
    public static readonly BoxStyle Veil = new() { Fill = Theme.Veil, Radius = 0, EdgeWidth = 0 };

    public static readonly BoxStyle None = new() { Fill = Colour.Clear, EdgeWidth = 0, Radius = 0 };
}
