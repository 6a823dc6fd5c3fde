using Foundation.Values;

namespace Engine.Widgets.Texts;

/// <summary>The look of one kind of text; the game's kinds stand in <see cref="Text"/>.</summary>
public sealed record TextStyle
{
    /// <summary>Height of the letters in units of the 1920 × 1080 screen.</summary>
    public required float Size { get; init; }

    public FontWeight Weight { get; init; } = FontWeight.Medium;

    public Colour Colour { get; init; } = Theme.Bright;

    /// <summary>Extra room between letters, as a share of the size.</summary>
    public float Spacing { get; init; }

    /// <summary>Height of a line, as a share of the size.</summary>
    public float LineHeight { get; init; } = 1.25f;

    public bool Capitals { get; init; }

    /// <summary>Gives all figures the same width, so that columns line up and counting numbers don't shiver.</summary>
    public bool EvenFigures { get; init; } = true;
}
