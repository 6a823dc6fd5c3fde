namespace Engine.Widgets.Texts;

/// <summary>The room a text may fill. What does not fit ends in three dots.</summary>
/// <param name="Width">Where lines break.</param>
/// <param name="Lines">The most lines there may be; 0 is any number.</param>
public readonly record struct TextBox(float Width = float.PositiveInfinity, int Lines = 0, TextAlign Align = TextAlign.Start)
{
    /// <summary>One line as long as its text.</summary>
    public static TextBox Free => new(float.PositiveInfinity);
}
