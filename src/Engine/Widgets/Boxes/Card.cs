namespace Engine.Widgets;

/// <summary>A smaller plate on a panel: one thing among others of its kind.</summary>
public class Card : Box
{
    public Card()
    {
        Style = BoxStyles.Card;
        Padding = Theme.Gap;
    }
}
