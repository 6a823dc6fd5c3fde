using System.Numerics;
using Engine.Display;
using Engine.Widgets;
using Foundation.Values;
using SkiaSharp;

namespace Client.Map.Battles;

/// <summary>Shows a country that is too small for people as a round piece of land, as if under a magnifying glass.</summary>
internal sealed class RoundLand : Widget
{
    /// <summary>How far its people may stand from the middle, and where its temples do, as shares of the radius.</summary>
    private const float Inhabited = 0.82f;
    private const float ToTemples = 0.66f;

    /// <summary>The front of the new colour and the edge of the land, as shares of the radius.</summary>
    private const float Front = 0.08f;
    private const float Edge = 0.025f;

    private readonly Vector2 _middle;
    private readonly float _radius;
    private readonly Colour _before;
    private readonly Colour _after;

    /// <param name="radius">Units of the map.</param>
    public RoundLand(Vector2 middle, float radius, int temples, Colour before, Colour after)
    {
        (_middle, _radius, _before, _after) = (middle, radius, before, after);
        (LocalPosition, Width, Height) = (new Vector3(0, 0, MapDepth.Battles), 0, 0);
        Temples = [.. Enumerable.Range(0, temples).Select(i =>
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / temples);
            return middle + new Vector2(cos, sin) * radius * ToTemples;
        })];
    }

    public IReadOnlyList<Vector2> Temples { get; }

    /// <summary>Square units of the map.</summary>
    public float Area => MathF.PI * _radius * _radius;

    /// <summary>How large it already is, from 0 to 1.</summary>
    public float Grown { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <inheritdoc cref="FoughtLand.Taken"/>
    public float Taken { get; set { if (field != value) { field = value; Redraw(); } } }

    public override SKRect PaintBounds =>
        SKRect.Inflate(SKRect.Create(_middle.X, -_middle.Y, 0, 0), _radius * (1 + Edge), _radius * (1 + Edge));

    public bool IsHome(Vector2 place) => Vector2.Distance(place, _middle) < _radius * Inhabited;

    protected override void Paint(Painter painter)
    {
        var canvas = painter.Canvas;
        var radius = _radius * Grown;
        using var shape = new SKPath();
        shape.AddCircle(_middle.X, -_middle.Y, radius);
        canvas.DrawPath(shape, Brushes.Fill(_before));
        if (Taken > 0)
        {
            canvas.Save();
            canvas.ClipPath(shape, antialias: true);
            Spread(Front, _after.Towards(Colour.White, 0.5f));
            Spread(0, _after);
            canvas.Restore();
        }

        canvas.DrawPath(shape, Brushes.Line(Theme.Paper, _radius * Edge));

        void Spread(float ahead, Colour colour)
        {
            foreach (var temple in Temples)
                canvas.DrawCircle(temple.X, -temple.Y, (Taken * (1 + ToTemples) + ahead) * _radius, Brushes.Fill(colour));
        }
    }
}
