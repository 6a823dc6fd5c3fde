using Foundation.Values;

namespace Engine.Widgets;

/// <summary>The kinds of buttons in the game.</summary>
public static class ButtonLook
{
    private static readonly BoxStyle Gold = new()
    {
        Fill = Colour.Parse("#F0C265"),
        FillBelow = Colour.Parse("#DAA032"),
        Edge = Colour.Parse("#F6D58C"),
        Radius = 8,
    };

    private static readonly BoxStyle Quiet = new() { Fill = Theme.Raised, Edge = Theme.Edge, Radius = 8 };

    private static readonly BoxStyle OnMap = BoxStyles.Mark with { Radius = 999, EdgeWidth = 2.5f };

    private static readonly BoxStyle Off = new()
    {
        Fill = Theme.Raised.WithOpacity(0.25f),
        Edge = Theme.Divider.WithOpacity(0.7f),
        Radius = 8,
    };

    /// <summary>What the player can do now. One or a few on a screen.</summary>
    public static readonly ControlLook Primary = new()
    {
        Normal = Gold,
        Hovered = Gold with { Fill = Colour.Parse("#F8D589"), FillBelow = Colour.Parse("#E6B04A"), Edge = Colour.Parse("#FCE7B6") },
        Pressed = Gold with { Fill = Colour.Parse("#CE982F"), FillBelow = Colour.Parse("#DDA63A"), Edge = Colour.Parse("#E4B85A") },
        Disabled = Off,
        Ink = Theme.Ink,
    };

    /// <summary>Everything else that can be pressed.</summary>
    public static readonly ControlLook Secondary = new()
    {
        Normal = Quiet,
        Hovered = Quiet with { Fill = Theme.Hover, Edge = Theme.EdgeBright },
        Pressed = Quiet with { Fill = Theme.Well },
        Selected = Quiet with { Edge = Theme.Gold, EdgeWidth = 2 },
        Disabled = Off,
        InkSelected = Theme.Gold,
    };

    /// <summary>A second choice beside the recommended one.</summary>
    public static readonly ControlLook Second = Secondary with { Ink = Theme.Gold };

    /// <summary>What can't be taken back.</summary>
    public static readonly ControlLook Danger = Secondary with
    {
        Normal = Quiet with { Fill = Colour.Parse("#3A2126"), Edge = Theme.Bad.WithOpacity(0.55f) },
        Hovered = Quiet with { Fill = Colour.Parse("#4F2A2F"), Edge = Theme.Bad },
        Pressed = Quiet with { Fill = Colour.Parse("#2A181C"), Edge = Theme.Bad.WithOpacity(0.7f) },
        Ink = Colour.Parse("#F3A9A2"),
        InkHovered = Colour.Parse("#FBD0CB"),
    };

    /// <summary>An answer on a pop-up card, with a note that says what it brings.</summary>
    public static readonly ControlLook Answer = Secondary with
    {
        Height = 84,
        Text = Text.Strong with { Size = 23, Weight = Texts.FontWeight.Bold },
    };

    /// <summary>The answer that destroys something.</summary>
    public static readonly ControlLook DangerousAnswer = Danger with { Height = 84, Text = Answer.Text };

    /// <summary>The answer that the game recommends.</summary>
    public static readonly ControlLook BestAnswer = Primary with { Height = 84, Text = Answer.Text };

    /// <summary>A line of a menu: no box until the pointer is on it.</summary>
    public static readonly ControlLook Menu = new()
    {
        Normal = BoxStyles.None with { Radius = 8 },
        Hovered = BoxStyles.None with { Fill = Theme.Hover.WithOpacity(0.55f), Radius = 8 },
        Pressed = BoxStyles.None with { Fill = Theme.Well.WithOpacity(0.55f), Radius = 8 },
        Selected = BoxStyles.None with { Fill = Theme.Raised, Radius = 8 },
        InkSelected = Theme.Gold,
        IconInk = Theme.Pale,
        Text = Text.Menu,
        Padding = new Edges(20, 10),
        Height = 64,
        IconSize = 28,
        IconGap = 20,
    };

    /// <summary>The best next step among the lines of a menu.</summary>
    public static readonly ControlLook NextOfMenu = Primary with
    {
        Text = Text.Thing, Height = 76, Padding = new Edges(26, 8), IconSize = 24, IconGap = 20,
    };

    /// <summary>Chooses what a list shows. Several stand side by side in a <see cref="BoxStyles.Well"/>.</summary>
    public static readonly ControlLook Filter = Menu with
    {
        Height = 32,
        Text = Text.SmallButton,
        Padding = new Edges(14, 0),
        Ink = Theme.Muted,
    };

    /// <summary>A whole card that can be pressed; what it shows are its children.</summary>
    public static readonly ControlLook Card = new()
    {
        Normal = BoxStyles.Card with { Fill = Theme.Panel, Radius = Theme.PanelRadius, Shadow = Shadow.Card },
        Hovered = BoxStyles.Card with { Fill = Theme.Hover, Edge = Theme.EdgeBright, Radius = Theme.PanelRadius, Shadow = Shadow.Card },
        Pressed = BoxStyles.Card with { Fill = Theme.Well, Radius = Theme.PanelRadius, Shadow = Shadow.Card },
        Selected = BoxStyles.Card with
        {
            Fill = Theme.Panel,
            Edge = Theme.Gold,
            EdgeWidth = 2,
            Radius = Theme.PanelRadius,
            Shadow = Shadow.Card,
        },
        Disabled = BoxStyles.Card with { Fill = Theme.Panel.WithOpacity(0.5f), Edge = Theme.Divider, Radius = Theme.PanelRadius },
        Height = 0,
    };

    /// <summary>A card over the map, calm as the panels beside it.</summary>
    public static readonly ControlLook PanelCard = Card with
    {
        Normal = BoxStyles.Panel,
        Hovered = BoxStyles.Panel with { Fill = Theme.Hover },
    };

    /// <summary>The card that leads on: continue the game, take the reward.</summary>
    public static readonly ControlLook Offer = Card with
    {
        Normal = BoxStyles.Offer,
        Hovered = BoxStyles.Offer with { Fill = Theme.Hover, Edge = Theme.Gold },
        Pressed = BoxStyles.Offer with { Fill = Theme.Well },
    };

    /// <summary>A sign alone, as in the bar beside the map.</summary>
    public static readonly ControlLook Tile = Secondary with
    {
        Normal = Quiet with { Fill = Theme.Panel, Radius = Theme.Radius, Shadow = Shadow.Card },
        Hovered = Quiet with { Fill = Theme.Hover, Edge = Theme.EdgeBright, Radius = Theme.Radius, Shadow = Shadow.Card },
        Pressed = Quiet with { Fill = Theme.Well, Radius = Theme.Radius, Shadow = Shadow.Card },
        Selected = Quiet with { Fill = Theme.Panel, Edge = Theme.Gold, EdgeWidth = 2, Radius = Theme.Radius, Shadow = Shadow.Card },
        Disabled = Off with { Radius = Theme.Radius },
        Padding = 14,
        Height = 64,
        IconSize = 36,
    };

    /// <summary>A round sign on the map.</summary>
    public static readonly ControlLook Round = new()
    {
        Normal = OnMap with { Edge = Theme.Gold },
        Hovered = OnMap with { Fill = Theme.Hover, Edge = Colour.Parse("#F6D58C") },
        Pressed = OnMap with { Fill = Theme.Well, Edge = Theme.Gold },
        Selected = OnMap with { Fill = Theme.Gold, Edge = Theme.Gold },
        Disabled = OnMap with { Edge = Theme.EdgeBright },
        Ink = Colour.Parse("#F5D993"),
        InkSelected = Theme.Ink,
        Padding = 14,
        Height = 66,
        IconSize = 36,
    };

    /// <summary>Stands on the upper edge of a panel.</summary>
    public static readonly ControlLook Tab = new()
    {
        Normal = new BoxStyle { Fill = Colour.Parse("#0E1926F0"), Edge = Theme.Edge.WithOpacity(0.8f), RadiusBelow = 0 },
        Hovered = new BoxStyle { Fill = Theme.Hover, Edge = Theme.Edge, RadiusBelow = 0 },
        Selected = new BoxStyle { Fill = Theme.Panel, Edge = Theme.Edge, RadiusBelow = 0 },
        Ink = Theme.Muted,
        InkHovered = Theme.Bright,
        InkSelected = Theme.Gold,
        Text = Text.Button with { Weight = Texts.FontWeight.Bold },
        Padding = new Edges(26, 10),
        Height = 50,
    };

    /// <summary>A word or sign that can be pressed, without any box.</summary>
    public static readonly ControlLook Plain = new()
    {
        Normal = BoxStyles.None with { Radius = 6 },
        Hovered = BoxStyles.None with { Fill = Theme.Hover.WithOpacity(0.5f), Radius = 6 },
        Ink = Theme.Muted,
        InkHovered = Theme.Bright,
        InkSelected = Theme.Gold,
        Padding = new Edges(8, 4),
        Height = 32,
    };
}
