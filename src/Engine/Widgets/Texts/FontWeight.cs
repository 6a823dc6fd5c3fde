namespace Engine.Widgets.Texts;

/// <summary>How strong a text stands out; each weight ships as a font of its own.</summary>
public enum FontWeight
{
    Regular = 400,
    Medium = 500,
    SemiBold = 600,
    Bold = 700,
    ExtraBold = 800,

    /// <summary>The tight letters of the game's title.</summary>
    Display = 900,
}
