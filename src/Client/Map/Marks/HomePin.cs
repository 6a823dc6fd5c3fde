using System.Numerics;
using Engine.Widgets;
using Foundation.Values;
using Geography;
using SkiaSharp;

namespace Client.Map.Marks;

/// <summary>
/// How the player's home is found from afar: its mark stands beside the land, on free sea where there is some, and points at it.
/// </summary>
public sealed class HomePin(WorldMap map, MapCountry home, string name)
{
    /// <summary>Units of the screen around the capital that the sign there takes up.</summary>
    public const float Reach = 12;

    private const float Dot = 5;

    /// <summary>Units of the screen. On less land there is no room for a name and a capital.</summary>
    private const float SmallLand = 110;

    /// <summary>Distances at which ways are compared, from near to far.</summary>
    private const int Looks = 9;

    /// <summary>Of all ways, so many of the best ones for near and for far are tried together.</summary>
    private const int Tries = 8;

    /// <summary>How much of a mark may lie on land before one that is a unit of the screen farther away is better.</summary>
    private const float PriceOfLength = 0.003f;

    private const int Directions = 24;

    private static readonly Way[] AllWays =
    [
        .. from direction in Enumerable.Range(0, Directions)
           from length in (float[])[16, 32, 52, 80]
           let side = Vector2.Transform(Vector2.UnitX, Matrix3x2.CreateRotation(MathF.Tau * direction / Directions))
           select new Way(side / Math.Max(MathF.Abs(side.X), MathF.Abs(side.Y)), length),
    ];

    /// <summary>The first step of the zoom from which it is needed.</summary>
    private readonly int _first = Enumerable.Range(0, MapReach.Steps - 1).FirstOrDefault(
        step => IsNeeded(home, MapReach.UnitAt(step)), MapReach.Steps - 2);

    private (Way Near, Way Far)? _ways;
    private Way? _elsewhere;

    public string Name => name;

    /// <summary>Whether a panel covers its usual side.</summary>
    public bool IsElsewhere => _elsewhere is not null;

    /// <param name="unit">Units of the screen for each unit of the map.</param>
    public static bool IsNeeded(MapCountry home, float unit) => MathF.Sqrt(home.MainRegion.Area) * unit < SmallLand;

    /// <summary>Draws a line from the mark to its land, and a dot there that shines on any colour.</summary>
    public static void Paint(SKCanvas canvas, SKPoint mark, SKPoint capital)
    {
        canvas.DrawLine(mark, capital, Brushes.Line(Theme.Border, 6));
        canvas.DrawCircle(capital, Dot + 2, Brushes.Fill(Theme.Border));
        canvas.DrawLine(mark, capital, Brushes.Line(Theme.Gold, 3));
        canvas.DrawCircle(capital, Dot, Brushes.Fill(Theme.Gold));
        canvas.DrawCircle(capital, Dot / 2, Brushes.Fill(Colour.White));
    }

    /// <summary>The way from the capital to the middle of the mark, in units of the screen. It glides while the camera zooms.</summary>
    /// <param name="unit">Units of the screen for each unit of the map.</param>
    /// <param name="size">That of the mark.</param>
    public Vector2 WayAt(float unit, Vector2 size)
    {
        if (_elsewhere is { } elsewhere)
            return elsewhere.Of(size);

        // It keeps its sides, or it would jump when its figures grow.
        var (near, far) = _ways ??= FindWays(size);
        return Between(near, far, size, (MapReach.StepOf(unit) - _first) / (MapReach.Steps - 1 - _first));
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
                    .OrderBy(way => LandBelow(size, way.Of(size), unit) + way.Length * PriceOfLength)
                    .Select(way => (Way?)way)
                    .FirstOrDefault();

        return _elsewhere != now;

        bool IsFree(Vector2 way) => room.Has(AreaOf(way, unit, size));
    }

    private MapRect AreaOf(Vector2 way, float unit, Vector2 size) => MapRect.At(home.CapitalPosition + way / unit, size / unit);

    private static Vector2 Between(Way near, Way far, Vector2 size, float share) =>
        Vector2.Lerp(near.Of(size), far.Of(size), Math.Clamp(share, 0, 1));

    private (Way Near, Way Far) FindWays(Vector2 size)
    {
        var units = new float[Looks];
        for (var i = 0; i < Looks; i++)
            units[i] = MapReach.UnitAt(_first + (MapReach.Steps - 1 - _first) * i / (Looks - 1));

        var all = AllWays
            .Select(way => (Way: way, Near: Cost(units.AsSpan(0, Looks / 2), way, way), Far: Cost(units.AsSpan(Looks / 2), way, way)))
            .ToList();
        return (
            from near in all.OrderBy(way => way.Near).Take(Tries)
            from far in all.OrderBy(way => way.Far).Take(Tries)
            select (near.Way, far.Way)).MinBy(ways => Cost(units, ways.Item1, ways.Item2));

        float Cost(ReadOnlySpan<float> distances, Way near, Way far)
        {
            var cost = 0f;
            for (var i = 0; i < distances.Length; i++)
            {
                var way = Between(near, far, size, i / (distances.Length - 1f));
                var isOnCapital = MathF.Abs(way.X) < size.X / 2 + Reach && MathF.Abs(way.Y) < size.Y / 2 + Reach;
                cost += LandBelow(size, way, distances[i]) + way.Length() * PriceOfLength + (isOnCapital ? 1 : 0);
            }

            return cost;
        }
    }

    /// <returns>The share of a mark that lies on land, or beyond the end of the map.</returns>
    private float LandBelow(Vector2 size, Vector2 way, float unit)
    {
        const int columns = 7;
        const int rows = 3;
        var (area, land) = (AreaOf(way, unit, size), 0);
        for (var i = 0; i < columns * rows; i++)
        {
            var place = area.PlaceAt(i, columns, rows);
            land += map.IsWater(place) && MapProjection.Frame.Contains(place) ? 0 : 1;
        }

        return land / (float)(columns * rows);
    }

    /// <param name="Side">That of the capital on which the mark stands, from (-1, -1) to (1, 1).</param>
    /// <param name="Length">Units of the screen from the capital to the edge of the mark.</param>
    private readonly record struct Way(Vector2 Side, float Length)
    {
        public Vector2 Of(Vector2 size) => Side * (size / 2 + new Vector2(Length));
    }
}
