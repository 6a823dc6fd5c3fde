using Engine.Widgets;
using Foundation.Values;
using Game.Rewards.Managers;

namespace Client.Screens.Managers;

/// <summary>The covers in which the papers of managers lie: one colour for all who are as experienced.</summary>
public static class ManagerFile
{
    public static Colour ColourOf(Rarity rarity) => rarity switch
    {
        Rarity.Common => Colour.Parse("#93A4BC"),
        Rarity.Rare => Colour.Parse("#8DAE9F"),
        Rarity.Epic => Colour.Parse("#8FA9D2"),
        Rarity.Legendary => Colour.Parse("#C4AD82"),
        _ => Colour.Parse("#C79C92"),
    };

    /// <summary>The line along the upper edge of a card.</summary>
    /// <param name="padding">That of the card, which has nothing to say here.</param>
    /// <param name="corner">Its radius.</param>
    public static Box ComposeEdge(Colour colour, Edges padding, float corner) => new()
    {
        Anchors = Anchors.TopEdge,
        Floats = true,
        Height = 3,
        Margin = new Edges(corner - padding.Left, -padding.Top, corner - padding.Right, 0),
        Style = BoxStyles.None with { Fill = colour, Radius = 1.5f },
    };
}
