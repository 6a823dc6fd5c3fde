using System.Numerics;

namespace Engine.Widgets;

/// <summary>
/// The part of its parent that a widget holds on to: a point, a line, or an area that it fills. (0, 0) is the bottom left.
/// </summary>
public readonly record struct Anchors(Vector2 Min, Vector2 Max)
{
    public static Anchors TopLeft => At(0, 1);
    public static Anchors Top => At(0.5f, 1);
    public static Anchors TopRight => At(1, 1);
    public static Anchors Left => At(0, 0.5f);
    public static Anchors Centre => At(0.5f, 0.5f);
    public static Anchors Right => At(1, 0.5f);
    public static Anchors BottomLeft => At(0, 0);
    public static Anchors Bottom => At(0.5f, 0);
    public static Anchors BottomRight => At(1, 0);

    public static Anchors Fill => new(Vector2.Zero, Vector2.One);

    /// <summary>From side to side along the top.</summary>
    public static Anchors TopEdge => new(new Vector2(0, 1), Vector2.One);
    public static Anchors BottomEdge => new(Vector2.Zero, new Vector2(1, 0));
    public static Anchors LeftEdge => new(Vector2.Zero, new Vector2(0, 1));
    public static Anchors RightEdge => new(new Vector2(1, 0), Vector2.One);

    public static Anchors At(float x, float y) => new(new Vector2(x, y), new Vector2(x, y));

    internal Vector2 Middle => (Min + Max) / 2;
}
