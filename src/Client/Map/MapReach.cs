using System.Numerics;
using Geography;

namespace Client.Map;

/// <summary>
/// The distances from which a mark is visible, and how much of the map it covers at each. A distance is told by its step, which grows as the
/// camera moves away, or by its units of the screen for each unit of the map, which shrink.
/// </summary>
/// <param name="Pivot">The point of the mark that stands at its place.</param>
/// <param name="Boxes">Around that place, in units of the map, for each step from near to far.</param>
internal readonly record struct MapReach(Vector2 Pivot, MapRect[] Boxes, int First, int Last)
{
    public const int Steps = 48;

    /// <summary>Units of the screen for each unit of the map, from where the whole world is seen.</summary>
    public const float UnitOfWorld = 5;

    /// <summary>Units of the screen for each unit of the map, at the nearest and at the farthest step.</summary>
    private const float NearestUnit = 135;
    private const float FarthestUnit = 2.7f;

    public bool IsEmpty => Last < First;

    public int Length => Last + 1 - First;

    /// <summary>The same mark where it is seen from nowhere.</summary>
    /// <remarks>No property: printed with the mark, it would hold another one without end.</remarks>
    public MapReach Nowhere() => this with { First = 0, Last = -1 };

    /// <param name="unit">Units of the screen for each unit of the map.</param>
    public static float StepOf(float unit) => MathF.Log(NearestUnit / unit) / MathF.Log(NearestUnit / FarthestUnit) * (Steps - 1);

    public static int NearestStep(float unit) => Math.Clamp((int)MathF.Round(StepOf(unit)), 0, Steps - 1);

    public static float UnitAt(int step) => NearestUnit * MathF.Pow(FarthestUnit / NearestUnit, step / (Steps - 1f));

    /// <summary>All that it covers from anywhere.</summary>
    public MapRect LandAround(Vector2 place)
    {
        if (IsEmpty)
            return default;

        // At larger distances, marks cover more of the map, except for those beside their place.
        var land = Boxes[Last];
        for (var step = First; IsAside && step < Last; step++)
            land = land.Union(Boxes[step]);

        return new MapRect(land.Left + place.X, land.Bottom + place.Y, land.Right + place.X, land.Top + place.Y);
    }

    /// <returns>What it covers at one of the steps at which it is seen.</returns>
    public MapRect LandAt(int step, Vector2 place)
    {
        ref readonly var box = ref Boxes[step];
        return new MapRect(box.Left + place.X, box.Bottom + place.Y, box.Right + place.X, box.Top + place.Y);
    }

    /// <summary>Whether the two touch at any distance where both are visible.</summary>
    /// <param name="offset">From the place of this one to that of the other.</param>
    public bool Meets(in MapReach other, Vector2 offset)
    {
        // At larger distances, marks cover more of the map: once they touch, they touch at all larger ones.
        var (first, last) = (Math.Max(First, other.First), Math.Min(Last, other.Last));
        return last >= first
            && (Touches(other, offset, last) || ((IsAside || other.IsAside) && FirstTouch(other, offset, first, last) < last));
    }

    /// <returns>The part in which it doesn't touch a mark of a higher rank.</returns>
    public MapReach Before(in MapReach other, Vector2 offset)
    {
        var (first, last) = (Math.Max(First, other.First), Math.Min(Last, other.Last));
        if (IsAside || other.IsAside)
            return this with { Last = FirstTouch(other, offset, first, last) - 1 };

        while (first < last)
        {
            var middle = (first + last) / 2;
            if (Touches(other, offset, middle))
                last = middle;
            else
                first = middle + 1;
        }

        return this with { Last = first - 1 };
    }

    /// <summary>A mark beside its place may touch others from near, but not from afar.</summary>
    private bool IsAside => StepsAside || Pivot is not { X: >= 0 and <= 1, Y: >= 0 and <= 1 };

    /// <summary>Whether its way from its place, or what it fills above itself, depends on the distance.</summary>
    public bool StepsAside { get; init; }

    private int FirstTouch(in MapReach other, Vector2 offset, int first, int last)
    {
        while (first < last && !Touches(other, offset, first))
            first++;

        return first;
    }

    private bool Touches(in MapReach other, Vector2 offset, int step)
    {
        ref readonly var own = ref Boxes[step];
        ref readonly var its = ref other.Boxes[step];
        return own.Left < its.Right + offset.X
            && its.Left + offset.X < own.Right
            && own.Bottom < its.Top + offset.Y
            && its.Bottom + offset.Y < own.Top;
    }
}
