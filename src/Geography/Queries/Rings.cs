/*
 * Tests a point or a circle against a closed ring by walking its edges once. Both methods start
 * with the closing edge from the last point to the first, so the first need not be repeated, and
 * both need at least one point.
 */
using System.Numerics;

namespace Geography.Queries;

/// <summary>Questions about a closed line of points.</summary>
internal static class Rings
{
    public static bool Contains(ReadOnlySpan<Vector2> ring, Vector2 point)
    {
        var inside = false;
        var last = ring[^1];
        foreach (var next in ring)
        {
            // Only edges with exactly one end above the point count, which skips level edges that
            // would divide by zero.
            if (last.Y > point.Y != next.Y > point.Y
                && point.X < last.X + ((double)point.Y - last.Y) / ((double)next.Y - last.Y) * ((double)next.X - last.X))
                inside = !inside;
            last = next;
        }

        return inside;
    }

    /// <summary>Whether some point of the line lies within the radius, the edge included.</summary>
    public static bool Reaches(ReadOnlySpan<Vector2> ring, Vector2 center, float radius)
    {
        var last = ring[^1];
        foreach (var next in ring)
        {
            var step = next - last;
            var share = Math.Clamp(Vector2.Dot(center - last, step) / step.LengthSquared(), 0, 1);
            if (Vector2.DistanceSquared(center, last + share * step) <= radius * radius)
                return true;
            last = next;
        }

        return false;
    }
}
