using Engine.Widgets.Texts;

namespace Engine.Widgets;

/// <summary>The kinds of text in the game.</summary>
public static class Text
{
    /// <summary>The name of the game.</summary>
    public static readonly TextStyle Logo = new() { Size = 92, Weight = FontWeight.Display, Spacing = -0.035f, LineHeight = 1, EvenFigures = false };

    /// <summary>The name of a screen.</summary>
    public static readonly TextStyle Title = new() { Size = 36, Weight = FontWeight.Bold, Spacing = -0.02f, EvenFigures = false };

    /// <summary>The name of a pop-up or of the thing a panel is about.</summary>
    public static readonly TextStyle Heading = new() { Size = 26, Weight = FontWeight.Bold, Spacing = -0.015f, EvenFigures = false };

    /// <summary>A number that counts: balance, power, rank.</summary>
    public static readonly TextStyle Figure = new() { Size = 26, Weight = FontWeight.Bold, Spacing = -0.02f, EvenFigures = false };

    /// <summary>Choices in a menu.</summary>
    public static readonly TextStyle Menu = new() { Size = 24, Weight = FontWeight.SemiBold, Spacing = -0.005f };

    /// <summary>What a row is about.</summary>
    public static readonly TextStyle Strong = new() { Size = 18, Weight = FontWeight.SemiBold };

    public static readonly TextStyle Body = new() { Size = 18, Weight = FontWeight.Medium };

    /// <summary>Words that explain others.</summary>
    public static readonly TextStyle Muted = new() { Size = 18, Weight = FontWeight.Medium, Colour = Theme.Muted };

    public static readonly TextStyle Small = new() { Size = 15, Weight = FontWeight.Medium, Colour = Theme.Muted };

    /// <summary>The small capitals above a column or a group.</summary>
    public static readonly TextStyle Caption = new()
    {
        Size = 14,
        Weight = FontWeight.Bold,
        Spacing = 0.08f,
        Colour = Theme.Muted,
        Capitals = true,
    };

    /// <summary>What a button says.</summary>
    public static readonly TextStyle Button = new() { Size = 18, Weight = FontWeight.SemiBold };

    public static readonly TextStyle Badge = new() { Size = 13, Weight = FontWeight.Bold, Spacing = 0.01f };
}
