using System.Numerics;
using Engine.Display;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using SkiaSharp;

namespace Client.Map;

/// <summary>
/// A line from one place of the map to another, in a slight arc. Both ends may move in every frame. Destroy it to remove it.
/// </summary>
public sealed partial class MapLine : Polyline
{
    private const int Legs = 32;

    private readonly Vector2[] _way = new Vector2[Legs + 1];

    public MapLine()
    {
        LocalPosition = new Vector3(0, 0, PositionsTool.BaseZPosition);
        Add(new Drawing { Line = this });
    }

    public Vector2 Start
    {
        get;
        set => Set(ref field, value);
    }

    public Vector2 End
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>How high it rises, as a share of its length.</summary>
    public float Elevation
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Real seconds until the line has reached its end. Set it before the line is shown.</summary>
    public float DrawingSeconds { get; init; }

    /// <summary>Units that its dashes run in a second, in real time.</summary>
    public float DashSpeed { get; init; }

    /// <summary>How much of the way is drawn, from 0 to 1.</summary>
    public float Drawn
    {
        get;
        private set => Set(ref field, value);
    }

    /// <summary>A place on the whole way, whether it is drawn yet or not.</summary>
    /// <param name="share">0 is the start, 1 the end.</param>
    public Vector2 PlaceAt(float share) => PlaceOnArc(Start, End, Elevation, share);

    /// <inheritdoc cref="PlaceAt"/>
    public static Vector2 PlaceOnArc(Vector2 start, Vector2 end, float elevation, float share) =>
        Vector2.Lerp(start, end, share) + new Vector2(0, Vector2.Distance(start, end) * elevation * 4 * share * (1 - share));

    protected override void Paint(Painter painter)
    {
        using var restore = new SKAutoCanvasRestore(painter.Canvas);
        GetInParents<GameMap>()?.Room.CutNames(painter.Canvas, PaintBounds);
        base.Paint(painter);
    }

    private void Set<T>(ref T field, T value)
        where T : struct, IEquatable<T>
    {
        if (field.Equals(value))
            return;

        field = value;
        FindWay();
    }

    private void FindWay()
    {
        for (var i = 0; i <= Legs; i++)
            _way[i] = PlaceAt(Drawn * i / Legs);

        SetPoints(_way);
    }

    private sealed partial class Drawing : Component
    {
        [Service] private Clock _clock;

        public required MapLine Line { get; init; }

        protected override void WhenEnabled() => Line.Drawn = Line.DrawingSeconds > 0 ? 0 : 1;

        protected override void EachFrame()
        {
            if (Line.Drawn < 1)
                Line.Drawn = Math.Min(Line.Drawn + _clock.UnscaledDeltaTime / Line.DrawingSeconds, 1);

            if (Line.DashSpeed != 0)
                Line.Shift += Line.DashSpeed * _clock.UnscaledDeltaTime;
        }
    }
}
