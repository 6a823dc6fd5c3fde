using System.Numerics;
using System.Runtime.InteropServices;
using Geography;

namespace Client.Map.Ground;

/// <summary>Finds the pixels of a tile through which rivers flow.</summary>
internal sealed class Rivers(Proximity near)
{
    /// <summary>Larger ones look alike.</summary>
    private const int Largest = 7;

    /// <summary>In units of the screen, for all rivers and for each size.</summary>
    private const float Width = 1;
    private const float WidthOfSize = 0.4f;

    /// <summary>Widths are noted in so many steps for each pixel.</summary>
    private const float Fine = 64;

    private readonly List<(ushort Place, byte Water)> _found = [];

    /// <summary>Pixels, and how much of each is water, from 0 to 255.</summary>
    public ReadOnlySpan<(ushort Place, byte Water)> Found => CollectionsMarshal.AsSpan(_found);

    public void Find(IReadOnlyList<MapRiver> all, in MapRect part, BorderInk ink, Vector2 corner, float scale)
    {
        _found.Clear();
        if (ink.Rivers == 0)
            return;

        var reach = 0f;
        var screenScale = scale / ink.Zoom;
        foreach (var river in all)
        {
            // From afar, only the largest are seen. The others appear one size after the other.
            var size = Math.Min(river.Size, Largest);
            var clearness = Math.Clamp(ink.Rivers * 2 - (Largest - size) / (float)Largest, 0, 1);
            if (clearness == 0 || !river.Bounds.Overlaps(part))
                continue;

            var half = screenScale * (Width + WidthOfSize * size) * Math.Clamp(ink.Rivers, 0.7f, 1.5f) / 2;
            reach = Math.Max(reach, half + 0.5f);
            Walk(river, half, (byte)(clearness * byte.MaxValue), corner, new Vector2(scale, -scale));
        }

        if (reach == 0)
            return;

        for (var pixel = near.Read(reach); pixel.MoveNext();)
        {
            var (half, clearness) = (pixel.Parted >> 8, pixel.Parted & byte.MaxValue);
            var water = Math.Clamp(half / Fine + 0.5f - pixel.Distance, 0, 1) * clearness;
            if (water >= 1)
                _found.Add(((ushort)pixel.Place, (byte)water));
        }
    }

    private void Walk(MapRiver river, float half, byte clearness, Vector2 corner, Vector2 toPixels)
    {
        const int side = GroundTile.Side;
        var reach = half + 0.5f;
        var look = (int)(half * Fine) << 8 | clearness;
        var from = (river.Points[0] - corner) * toPixels;
        foreach (var point in river.Points)
        {
            var to = (point - corner) * toPixels;
            var (low, high) = (Vector2.Min(from, to), Vector2.Max(from, to));
            if (high.Y >= -reach && low.Y <= side + reach && high.X >= -reach && low.X <= side + reach)
                near.Touch(from, to, low, high, reach, look);

            from = to;
        }
    }
}
