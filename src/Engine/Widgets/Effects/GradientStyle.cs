namespace Engine.Widgets;

/// <summary>What a gradient is stretched over.</summary>
public enum GradientStyle
{
    /// <summary>The rectangle of the widget.</summary>
    Rect = 0,

    /// <summary>What the widget really paints.</summary>
    Fit = 1,

    /// <summary>Each letter of a text for itself.</summary>
    Split = 2,
}
