using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Display;
using Geography;

namespace Client.Map.Ground;

/// <summary>An outline on one tile. It can be shown, moved and hidden without reading the map again.</summary>
internal sealed class OutlineOnTile
{
    // Most tiles have no pixel of the line, and some have thousands.
    private PixelBuffer? _memory;
    private int _count;

    public CountryOutline Outline { get; private set; } = null!;

    private Span<LinePixel> Own => _memory is null ? default : MemoryMarshal.Cast<uint, LinePixel>(_memory.All)[.._count];

    public void Begin(CountryOutline outline) => Outline = outline;

    public void Keep(List<LinePixel> pixels)
    {
        _count = pixels.Count;
        _memory = new PixelBuffer(_count * Unsafe.SizeOf<LinePixel>() / sizeof(uint));
        CollectionsMarshal.AsSpan(pixels).CopyTo(Own);
    }

    /// <summary>Makes room for another outline.</summary>
    public void Clear()
    {
        _memory?.Dispose();
        _memory = null;
    }

    public void PutOn(Span<uint> tile)
    {
        var colour = Pixels.Of(Outline.Colour);
        foreach (ref var own in Own)
        {
            ref var pixel = ref tile[own.Place];
            own.Below = pixel;
            pixel = Pixels.Mix(pixel, colour, own.Strength);
        }
    }

    public void TakeOff(Span<uint> tile)
    {
        foreach (ref readonly var own in Own)
            tile[own.Place] = own.Below;
    }
}

/// <param name="Strength">How strongly the line or its light covers the pixel, from 0 to 255.</param>
/// <param name="Below">Its colour without the outline.</param>
internal record struct LinePixel(int Place, byte Strength, uint Below);

/// <summary>Traces the lines around single countries, with the glow on their land.</summary>
internal sealed class OutlineTracer(Proximity near)
{
    private const int Side = GroundTile.Side;

    /// <summary>Widths in units of the screen.</summary>
    private const float Thinnest = 2.4f;
    private const float Boldest = 5;
    private const float Brightness = 0.55f;

    /// <summary>A share of the country's width, so that the middle of a small one keeps its own colour.</summary>
    private const float WidestGlow = 0.15f;

    /// <summary>Units of the screen. Lines around smaller islets would merge into a blot.</summary>
    private const float SmallestIslet = 8;

    /// <summary>Units of the screen. Around smaller islands, the line is thin and lies on the water only, or it would hide them.</summary>
    private const float SmallIsland = 200;
    private const float ThinnerAtIsland = 0.6f;

    /// <summary>Marks the pixels to which the coast of such an island is the nearest.</summary>
    private const int AtIsland = 1;

    private readonly List<Stretch> _stretches = [];
    private readonly List<LinePixel> _pixels = [];
    private readonly bool[] _isInside = new bool[Side * Side];

    /// <param name="home">The province that stands for the country where provinces aren't shown.</param>
    /// <param name="screenScale">Pixels of the window for each unit of the screen.</param>
    public void Trace(GroundTile tile, GroundShapes shapes, CountryOutline outline, short home, in Sheet sheet, float screenScale)
    {
        var traced = tile.AddOutline(outline);
        var style = outline.Style;
        var half = Math.Clamp(style.Width * sheet.Scale, Thinnest * screenScale, Boldest * screenScale) / 2;
        var glow = Math.Min(style.Glow * screenScale, MathF.Sqrt(outline.Country.MainRegion.Area) * sheet.Scale * WidestGlow);
        var reach = Math.Max(half + 0.5f, glow);
        var islet = IsletOf(outline.Country, screenScale / sheet.Scale);
        if (!Touch(tile, shapes, home, reach, sheet, screenScale / sheet.Scale, islet, style.IsOnLand))
            return;

        FindInside(tile, outline.Country, home);
        _pixels.Clear();
        var opacity = style.Colour.Alpha;
        for (var pixel = near.Read(reach); pixel.MoveNext();)
        {
            var (isInside, isIsland) = (_isInside[pixel.Place], pixel.Parted == AtIsland);
            if (isInside && isIsland)
                continue;

            var line = Math.Clamp((isIsland ? half * ThinnerAtIsland : half) + 0.5f - pixel.Distance, 0, 1);
            var light = glow > 0 && isInside ? 1 - pixel.Distance / glow : 0;
            if (line > 0 || light > 0)
                _pixels.Add(new LinePixel(pixel.Place, (byte)(Math.Max(line, light * light * Brightness) * opacity), Below: 0));
        }

        if (_pixels.Count > 0)
            traced.Keep(_pixels);
    }

    /// <returns>Up to which size islets get no line, in units of the map. A country of islets keeps all.</returns>
    private static float IsletOf(MapCountry country, float pointSize)
    {
        var main = country.MainRegion.Bounds;
        return Math.Max(main.Width, main.Height) > 2 * SmallestIslet * pointSize ? SmallestIslet * pointSize : 0;
    }

    /// <param name="pointSize">A unit of the screen, in units of the map.</param>
    /// <param name="islet">Smaller islets are left out.</param>
    /// <param name="isOnLand">Whether all coasts are left out.</param>
    /// <returns>False when the line lies elsewhere.</returns>
    private bool Touch(
        GroundTile tile, GroundShapes shapes, short home, float reach, in Sheet sheet, float pointSize, float islet, bool isOnLand)
    {
        var corner = sheet.CornerOf(tile.Column, tile.Row);
        var margin = reach / sheet.Scale;
        var size = Side / sheet.Scale;
        _stretches.Clear();
        shapes.Find(
            new MapRect(corner.X - margin, corner.Y - size - margin, corner.X + size + margin, corner.Y + margin),
            withProvinces: false,
            _stretches);
        var toPixels = new Vector2(sheet.Scale, -sheet.Scale);
        var isNear = false;
        foreach (ref readonly var stretch in CollectionsMarshal.AsSpan(_stretches))
        {
            if (stretch.Left == home == (stretch.Right == home) || (isOnLand && stretch.Kind == BorderKind.Coast))
                continue;

            var points = shapes.Detail.Points.Slice(stretch.Start, stretch.Count);
            var island = points[0] == points[^1] ? Math.Max(stretch.Bounds.Width, stretch.Bounds.Height) : float.MaxValue;
            if (island < islet)
                continue;

            isNear = true;
            var sides = island < SmallIsland * pointSize ? AtIsland : 0;
            var from = (points[0] - corner) * toPixels;
            foreach (var point in points[1..])
            {
                var to = (point - corner) * toPixels;
                near.Touch(from, to, Vector2.Min(from, to), Vector2.Max(from, to), reach, sides);
                from = to;
            }
        }

        return isNear;
    }

    private void FindInside(GroundTile tile, MapCountry country, short home)
    {
        Array.Clear(_isInside);
        foreach (ref readonly var run in tile.Runs)
        {
            if (run.Land >= home && run.Land < home + country.Provinces.Count)
                _isInside.AsSpan(run.Start, run.Length).Fill(true);
        }
    }
}
