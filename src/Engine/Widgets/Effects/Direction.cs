namespace Engine.Widgets;

/// <summary>How a gradient runs over a picture or text.</summary>
public enum Direction
{
    Horizontal = 0,
    Vertical = 1,
    Angle = 2,

    /// <summary>Between four colours, one in each corner.</summary>
    Diagonal = 3,
}
