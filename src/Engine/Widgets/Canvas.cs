using System.Numerics;

namespace Engine.Widgets;

/// <summary>
/// The root of what belongs to the screen and not to the world. It is as big as the screen in units: at least 1920 × 1080, more where
/// the window is wider or higher than that. (0, 0) is its bottom left corner. Canvases with a higher order cover the others.
/// </summary>
public sealed class Canvas : Widget
{
    public Canvas()
    {
        Pivot = Vector2.Zero;
        (Width, Height) = (1920, 1080);
    }
}
