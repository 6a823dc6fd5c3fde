using System.Numerics;

namespace Engine.Widgets;

/// <summary>A rectangle counted from the lower left corner: in units, or as shares of the screen.</summary>
public readonly record struct Area(float X, float Y, float Width, float Height)
{
    public static Area Full => new(0, 0, 1, 1);

    /// <summary>A share of the screen as units.</summary>
    public Area Of(Vector2 screen) => new(X * screen.X, Y * screen.Y, Width * screen.X, Height * screen.Y);

    public Area Intersect(Area other)
    {
        var (left, bottom) = (MathF.Max(X, other.X), MathF.Max(Y, other.Y));
        return new Area(
            left, bottom, MathF.Min(X + Width, other.X + other.Width) - left, MathF.Min(Y + Height, other.Y + other.Height) - bottom);
    }
}
