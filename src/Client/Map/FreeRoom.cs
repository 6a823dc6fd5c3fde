using System.Numerics;
using System.Runtime.InteropServices;
using Geography;

namespace Client.Map;

/// <summary>The part of the map that can be seen now, and where it is free.</summary>
public sealed class FreeRoom
{
    public MapRect View { get; internal set; }

    internal List<MapRect> Taken { get; } = [];

    /// <summary>So many of them belong to panels and to marks of a higher rank.</summary>
    internal int First { get; set; }

    /// <summary>What stays free around each mark, in units of the map.</summary>
    internal float Margin { get; set; }

    /// <summary>Whether the mark had no room at its usual place: not from here, or not from nearer.</summary>
    internal bool IsUsualLost { get; set; }

    public bool Has(MapRect land) => Has(land, CollectionsMarshal.AsSpan(Taken));

    /// <summary>At the usual place of a mark, those of a lower rank make room for it.</summary>
    public bool HasUsual(MapRect land) => !IsUsualLost && Has(land, CollectionsMarshal.AsSpan(Taken)[..First]);

    /// <returns>The shortest way from this land to where it is free. None if it is already, or if there is no such place.</returns>
    public Vector2 FindWayOut(MapRect land)
    {
        // Units of the map, less than a pixel: it ends right beside what is in its way.
        const float rounding = 0.001f;
        var (size, best, least) = (new Vector2(land.Width - rounding, land.Height - rounding), Vector2.Zero, float.MaxValue);
        if (Has(MapRect.At(land.Center, size)))
            return best;

        // At the nearest free place it touches what is in its way, with one side or with two.
        Span<Vector2> ways = stackalloc Vector2[2 * Taken.Count + 3];
        ways[0] = Vector2.Zero;
        ways[1] = new Vector2(View.Left - land.Left, View.Bottom - land.Bottom);
        ways[2] = new Vector2(View.Right - land.Right, View.Top - land.Top);
        for (var i = 0; i < Taken.Count; i++)
        {
            ways[2 * i + 3] = new Vector2(Taken[i].Left - land.Right, Taken[i].Bottom - land.Top);
            ways[2 * i + 4] = new Vector2(Taken[i].Right - land.Left, Taken[i].Top - land.Bottom);
        }

        foreach (var across in ways)
        {
            foreach (var up in ways)
            {
                var way = new Vector2(across.X, up.Y);
                if (way.LengthSquared() < least && Has(MapRect.At(land.Center + way, size)))
                    (best, least) = (way, way.LengthSquared());
            }
        }

        return best;
    }

    private bool Has(MapRect land, ReadOnlySpan<MapRect> others)
    {
        land = land.Grown(Margin);
        if (!View.Contains(land))
            return false;

        foreach (ref readonly var taken in others)
            if (taken.Overlaps(land))
                return false;

        return true;
    }
}
