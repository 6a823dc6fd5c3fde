using System.Numerics;

namespace Geography;

/// <summary>An upright rectangle on the map, y pointing up.</summary>
public readonly record struct MapRect(float Left, float Bottom, float Right, float Top)
{
    /// <summary>Holds nothing; the start for putting rectangles together.</summary>
    public static MapRect Empty { get; } = new(
        float.PositiveInfinity, float.PositiveInfinity, float.NegativeInfinity, float.NegativeInfinity);

    public float Width => Right - Left;

    public float Height => Top - Bottom;

    public Vector2 Center => new((Left + Right) / 2, (Bottom + Top) / 2);

    /// <summary>The edge belongs to the rectangle.</summary>
    public bool Contains(Vector2 point) =>
        point.X >= Left && point.X <= Right && point.Y >= Bottom && point.Y <= Top;

    public bool Contains(in MapRect other) =>
        other.Left >= Left && other.Right <= Right && other.Bottom >= Bottom && other.Top <= Top;

    public bool Overlaps(in MapRect other) =>
        Left <= other.Right && Right >= other.Left && Bottom <= other.Top && Top >= other.Bottom;

    public MapRect Union(in MapRect other) => new(
        Math.Min(Left, other.Left), Math.Min(Bottom, other.Bottom), Math.Max(Right, other.Right), Math.Max(Top, other.Top));

    public static MapRect At(Vector2 middle, Vector2 size) =>
        new(middle.X - size.X / 2, middle.Y - size.Y / 2, middle.X + size.X / 2, middle.Y + size.Y / 2);

    public float DistanceTo(in MapRect other) => new Vector2(
        Math.Max(0, Math.Max(Left - other.Right, other.Left - Right)),
        Math.Max(0, Math.Max(Bottom - other.Top, other.Bottom - Top))).Length();

    /// <summary>The same with so much more on each side.</summary>
    public MapRect Grown(float by) => new(Left - by, Bottom - by, Right + by, Top + by);

    /// <summary>One of the places that are spread over it in columns and rows, from edge to edge.</summary>
    public Vector2 PlaceAt(int index, int columns, int rows) =>
        new(Left + Width * (index % columns) / (columns - 1), Bottom + Height * (index / columns) / (rows - 1));

    public static MapRect Around(ReadOnlySpan<Vector2> points)
    {
        var (low, high) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        foreach (var point in points)
        {
            low = Vector2.Min(low, point);
            high = Vector2.Max(high, point);
        }

        return new MapRect(low.X, low.Y, high.X, high.Y);
    }
}
