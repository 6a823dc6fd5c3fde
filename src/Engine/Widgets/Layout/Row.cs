using System.Numerics;

namespace Engine.Widgets;

/// <summary>Children side by side, from left to right, in the middle of its height.</summary>
public class Row : Stack
{
    public Row() => Across = Alignment.Centre;

    protected override Vector2 Turn(Vector2 size) => size;
}
