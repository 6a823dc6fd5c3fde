namespace Engine.Widgets;

/// <summary>Whether the colours of a gradient are corrected for the screen.</summary>
public enum ColourSpace
{
    Uninitialized = -1,
    Gamma = 0,
    Linear = 1,
}
