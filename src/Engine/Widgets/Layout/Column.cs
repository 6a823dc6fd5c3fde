using System.Numerics;

namespace Engine.Widgets;

/// <summary>Children below each other, each as wide as the column unless it has a width of its own.</summary>
public class Column : Stack
{
    public Column() => Across = Alignment.Fill;

    protected override Vector2 Turn(Vector2 size) => new(size.Y, size.X);
}
