using SkiaSharp;

namespace Engine.Display;

/// <summary>The rectangles of the window that must be drawn again. Rectangles that are close together are joined.</summary>
internal sealed class Damage
{
    private const int Most = 32;

    // Starting one more rectangle costs about as much as drawing this many pixels.
    private const long PriceOfOne = 4000;

    private readonly SKRectI[] _parts = new SKRectI[Most];
    private int _count;

    /// <summary>The whole window. Rectangles are cut to it, since some desktops end a program that draws outside.</summary>
    public SKRectI Window { get; set; }

    public ReadOnlySpan<SKRectI> Parts => _parts.AsSpan(0, _count);

    public bool IsEmpty => _count == 0;

    public void Clear() => _count = 0;

    public void Add(SKRectI part)
    {
        part = SKRectI.Intersect(part, Window);
        if (part.Width <= 0 || part.Height <= 0)
            return;

        for (var i = 0; i < _count; i++)
        {
            var both = SKRectI.Union(_parts[i], part);
            if (Area(both) > Area(_parts[i]) + Area(part) + PriceOfOne)
                continue;

            // The joined rectangle is larger, so it is compared with all others again.
            _parts[i] = _parts[--_count];
            part = both;
            i = -1;
        }

        if (_count == Most)
            part = SKRectI.Union(part, TakeNearest(part));

        _parts[_count++] = part;
    }

    private SKRectI TakeNearest(SKRectI part)
    {
        var nearest = 0;
        var least = long.MaxValue;
        for (var i = 0; i < _count; i++)
        {
            var growth = Area(SKRectI.Union(_parts[i], part)) - Area(_parts[i]);
            if (growth < least)
                (nearest, least) = (i, growth);
        }

        var taken = _parts[nearest];
        _parts[nearest] = _parts[--_count];
        return taken;
    }

    private static long Area(SKRectI part) => (long)part.Width * part.Height;
}
