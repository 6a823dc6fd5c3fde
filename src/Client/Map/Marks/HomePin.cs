using System.Numerics;
using Client.Map.Names;
using Engine.Widgets;
using Foundation.Values;
using Geography;
using SkiaSharp;

namespace Client.Map.Marks;

/// <summary>
/// How the player's home is found from afar: its mark stands beside the capital, on the open sea or else on large land, and a stem leads
/// there.
/// </summary>
public sealed class HomePin(WorldMap map, MapCountry home)
{
    /// <summary>The radius of the dot there, as a share of what the home measures, and its limits in units of the screen.</summary>
    private const float ShareOfHome = 0.1f;
    private const float SmallestDot = 4;
    private const float Dot = 5;

    /// <summary>Units of the screen. On less land, a name and a capital would hide much of it.</summary>
    private const float SmallLand = 122;

    /// <summary>Distances for which ways are chosen, from near to far. Between them, the mark glides.</summary>
    private const int Looks = 12;

    /// <summary>
    /// How bad it is to hide land, from that of large countries to that of small ones, which have no room for their names elsewhere.
    /// </summary>
    private const float LeastPriceOfLand = 1.7f;
    private const float MostPriceOfLand = 2.2f;

    /// <summary>Units of the screen around the capital in which the water counts like small land: ships lie in port there.</summary>
    private const float Port = 50;

    /// <summary>How much worse it is to hide the home.</summary>
    private const float PriceOfHome = 3;

    /// <summary>How much worse it is to take away the usual name of a country.</summary>
    private const float PriceOfName = 1.2f;

    /// <summary>Heights of the letters in units of the screen, and how small the land may be for the smallest ones.</summary>
    private const float SmallestLetters = 16;
    private const float LargestLetters = 30;
    private const float LeastFit = 0.5f;

    /// <summary>Units of the screen that stay free between both, also while the mark glides.</summary>
    private const float RoomAroundName = 12;

    /// <summary>How much of a mark may lie on land before one that is a unit of the screen farther away is better.</summary>
    private const float PriceOfLength = 0.003f;

    /// <summary>The same for each unit by which it glides from one distance to the next, and the most of them.</summary>
    private const float PriceOfGliding = 0.001f;
    private const float LongestGlide = 60;

    /// <summary>It stands above or below the capital, at its height, or aslant, where the stem leads to a corner.</summary>
    private static readonly Vector2[] Sides =
    [
        new(1, 0),
        new(-1, 0),
        .. from aside in (float[])[0, -0.4f, 0.4f, -0.8f, 0.8f, -1, 1] from up in (float[])[1, -1] select new Vector2(aside, up),
        .. from aside in (float[])[-1, 1] from up in (float[])[2, -2] select new Vector2(aside, up),
    ];

    private static readonly Way[] AllWays =
        [.. from side in Sides from length in (float[])[15, 22, 30, 45, 60, 75, 90] select new Way(side, length)];

    /// <summary>The first step of the zoom from which it is needed.</summary>
    private readonly int _first = Enumerable.Range(0, MapReach.Steps - 1).FirstOrDefault(
        step => IsNeeded(home, MapReach.UnitAt(step)), MapReach.Steps - 2);

    /// <summary>The middles of the names around it, with the letters that fill their land and their sizes at letters of a height of 1.</summary>
    private readonly Lazy<List<(Vector2 Middle, float Letters, Vector2 Size)>> _names = new(() => NamesAround(map, home));

    /// <summary>One for each distance.</summary>
    private int[]? _ways;
    private Way? _elsewhere;

    /// <summary>Whether a panel covers its usual side.</summary>
    public bool IsElsewhere => _elsewhere is not null;

    /// <param name="unit">Units of the screen for each unit of the map.</param>
    public static bool IsNeeded(MapCountry home, float unit) => MathF.Sqrt(home.MainRegion.Area) * unit < SmallLand;

    /// <summary>Draws its own dot, which is smaller on a home that it would hide.</summary>
    /// <param name="unit">Units of the screen for each unit of the map.</param>
    public void Paint(SKCanvas canvas, SKRect mark, SKPoint capital, float unit) =>
        PointingMark.Paint(
            canvas, mark, capital, Math.Clamp(MathF.Sqrt(home.MainRegion.Area) * unit * ShareOfHome, SmallestDot, Dot), Theme.Gold);

    /// <summary>The way from the capital to the middle of the mark, in units of the screen. It glides while the camera zooms.</summary>
    /// <param name="unit">Units of the screen for each unit of the map.</param>
    /// <param name="size">That of the mark.</param>
    public Vector2 WayAt(float unit, Vector2 size)
    {
        if (_elsewhere is { } elsewhere)
            return elsewhere.Of(size);

        // It keeps its sides, or it would jump when its figures grow.
        _ways ??= FindWays(size);
        var look = Math.Clamp((MapReach.StepOf(unit) - _first) / (MapReach.Steps - 1 - _first), 0, 1) * (Looks - 1);
        var nearer = Math.Min((int)look, Looks - 2);
        return Vector2.Lerp(AllWays[_ways[nearer]].Of(size), AllWays[_ways[nearer + 1]].Of(size), look - nearer);
    }

    /// <summary>Goes back to its usual side if that is free in the view, and otherwise to another one unless it is seen.</summary>
    /// <inheritdoc cref="WayAt"/>
    /// <returns>Whether it has moved.</returns>
    public bool Move(float unit, Vector2 size, FreeRoom room, bool isSeen)
    {
        var now = _elsewhere;
        _elsewhere = null;
        if (!IsFree(WayAt(unit, size)))
            _elsewhere = isSeen
                ? now
                : AllWays.Where(way => IsFree(way.Of(size)))
                    .OrderBy(way => PriceOf(way.Of(size), size, unit) + way.Length * PriceOfLength)
                    .Select(way => (Way?)way)
                    .FirstOrDefault();

        return _elsewhere != now;

        bool IsFree(Vector2 way) => room.Has(AreaOf(way, unit, size));
    }

    private MapRect AreaOf(Vector2 way, float unit, Vector2 size) => MapRect.At(home.CapitalPosition + way / unit, size / unit);

    private static bool IsOnCapital(Vector2 way, Vector2 size) =>
        MathF.Abs(way.X) < size.X / 2 + PointingMark.Reach && MathF.Abs(way.Y) < size.Y / 2 + PointingMark.Reach;

    /// <returns>The ways that hide the least land from all distances together, without a jump or a glide across the capital.</returns>
    private int[] FindWays(Vector2 size)
    {
        var count = AllWays.Length;
        var ends = Array.ConvertAll(AllWays, way => way.Of(size));
        var (costs, sums, before) = (new float[Looks, count], new float[Looks, count], new int[Looks, count]);
        var glides = new float[count, count];
        for (var look = 0; look < Looks; look++)
        {
            var unit = MapReach.UnitAt(_first + (MapReach.Steps - 1 - _first) * look / (Looks - 1));
            for (var way = 0; way < count; way++)
            {
                costs[look, way] = PriceOf(ends[way], size, unit) + AllWays[way].Length * PriceOfLength;
                sums[look, way] = look == 0 ? costs[0, way] : float.PositiveInfinity;
            }
        }

        for (var to = 0; to < count; to++)
            for (var from = 0; from < count; from++)
                glides[to, from] = GlideOf(ends[from], ends[to]);

        for (var look = 1; look < Looks; look++)
            for (var to = 0; to < count; to++)
                for (var from = 0; from < count; from++)
                    if (sums[look - 1, from] + glides[to, from] + costs[look, to] is var sum && sum < sums[look, to])
                        (sums[look, to], before[look, to]) = (sum, from);

        var found = new int[Looks];
        found[^1] = Enumerable.Range(0, count).MinBy(way => sums[Looks - 1, way]);
        for (var look = Looks - 1; look > 0; look--)
            found[look - 1] = before[look, found[look]];

        return found;

        float GlideOf(Vector2 from, Vector2 to)
        {
            var length = Vector2.Distance(from, to);
            return length > LongestGlide || IsOnCapital((from + to) / 2, size) ? float.PositiveInfinity : length * PriceOfGliding;
        }
    }

    /// <returns>How much land a mark hides, and how many names.</returns>
    private float PriceOf(Vector2 way, Vector2 size, float unit)
    {
        var (area, price) = (AreaOf(way, unit, size).Grown(RoomAroundName / unit), LandBelow(size, way, unit));
        foreach (var (middle, largest, name) in _names.Value)
        {
            var letters = Math.Clamp(largest * unit, SmallestLetters, LargestLetters) / unit;
            if (largest > letters * LeastFit && area.Overlaps(MapRect.At(middle, name * letters)))
                price += PriceOfName;
        }

        return price;
    }

    private static List<(Vector2 Middle, float Letters, Vector2 Size)> NamesAround(WorldMap map, MapCountry home)
    {
        const float far = 40;
        var names = new List<(Vector2, float, Vector2)>();
        foreach (var country in map.CountriesWithin(home.CapitalPosition, far))
        {
            var place = country.LabelPlace;
            var (_, letters, size) = NameFitting.Fit(country.Name, place.Width, place.Height);
            names.Add((place.Position, letters, size / NameFitting.LetterHeight));
        }

        return names;
    }

    /// <returns>The share of a mark that lies on land or beyond the end of the map. What hides more counts more.</returns>
    private float LandBelow(Vector2 size, Vector2 way, float unit)
    {
        const int columns = 7;
        const int rows = 3;
        var (area, land) = (AreaOf(way, unit, size), 0f);
        for (var i = 0; i < columns * rows; i++)
            land += PriceAt(area.PlaceAt(i, columns, rows), unit);

        return land / (columns * rows);
    }

    private float PriceAt(Vector2 place, float unit)
    {
        if (!MapProjection.Frame.Contains(place))
            return MostPriceOfLand;

        if (map.CountryAt(place) is not { } country)
            return Vector2.Distance(place, home.CapitalPosition) * unit < Port ? MostPriceOfLand
                : map.IsWater(place) ? 0
                : LeastPriceOfLand;

        var price = SmallLand / (MathF.Sqrt(country.MainRegion.Area) * unit);
        return Math.Clamp(price, LeastPriceOfLand, MostPriceOfLand) * (country == home ? PriceOfHome : 1);
    }

    /// <param name="Side">That of the capital on which the mark stands, from (-1, -1) to (1, 1).</param>
    /// <param name="Length">Units of the screen from the capital to the edge of the mark.</param>
    private readonly record struct Way(Vector2 Side, float Length)
    {
        public Vector2 Of(Vector2 size) => Side * size / 2 + Vector2.Normalize(new Vector2(MathF.Truncate(Side.X), Side.Y)) * Length;
    }
}
