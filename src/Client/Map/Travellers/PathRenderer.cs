using System.Numerics;
using Engine.Display;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using Foundation.Values;
using SkiaSharp;

namespace Client.Map.Travellers;

/// <summary>
/// A way over the map through any number of points: a line with an arrow at its end. Signs may stand at its start and along it.
/// </summary>
public sealed class PathRenderer : Polyline
{
    /// <summary>Units of the map from the end of the way from which on only the arrow is drawn.</summary>
    private const float FreeEnd = 0.4f;

    /// <summary>Where a sign is drawn in light first, for its edge.</summary>
    private static readonly (int X, int Y)[] Sides = [(-1, 0), (1, 0), (0, -1), (0, 1)];

    private readonly List<Vector2> _iconPlaces = [];

    /// <summary>Drawn to the right, and turned to the beginning of the way.</summary>
    public Picture? StartIcon { get; init; }

    /// <summary>Repeated along the way.</summary>
    public Picture? PathIcon { get; init; }

    /// <summary>Units of the map from one sign to the next.</summary>
    public float PathIconsInterval { get; init; } = 3;

    /// <summary>Whether it runs on below the names of countries: a short way could vanish there.</summary>
    public bool PassesNames { get; init; }

    public bool HasEndIcon { get; init; } = true;

    /// <summary>In units of the map, as the widths of the line.</summary>
    public float IconSize { get; set { if (field != value) { field = value; Redraw(); } } } = 1;

    public IReadOnlyList<Vector2> CurrentPathPoints => Points;

    /// <summary>Where the signs along the way stand.</summary>
    public IReadOnlyList<Vector2> IconPlaces => _iconPlaces;

    public override SKRect PaintBounds
    {
        get
        {
            var bounds = base.PaintBounds;
            bounds.Inflate(IconSize, IconSize);
            return bounds;
        }
    }

    /// <summary>Shows another way, or the rest of the current one.</summary>
    public void ShowPath(params ReadOnlySpan<Vector2> points)
    {
        SetPoints(points);
        PlaceIcons();
    }

    public void HidePath() => ShowPath();

    public void SetColor(Colour colour, float alpha) => StartColour = EndColour = colour.WithOpacity(alpha);

    protected override void Paint(Painter painter)
    {
        if (Points.Count == 0)
            return;

        using var restore = new SKAutoCanvasRestore(painter.Canvas);
        if (!PassesNames)
            GetInParents<GameMap>()?.Room.CutNames(painter.Canvas, PaintBounds);

        base.Paint(painter);
        foreach (var place in _iconPlaces)
            Draw(painter, PathIcon, place, Vector2.UnitX);

        if (Points.Count > 1)
            Draw(painter, StartIcon, Points[0], Points[1] - Points[0]);

        if (HasEndIcon)
            Draw(painter, Icons.Right, Points[^1], Points[^1] - Points[Math.Max(Points.Count - 2, 0)]);
    }

    private void PlaceIcons()
    {
        _iconPlaces.Clear();
        if (PathIcon is null || PathIconsInterval <= 0)
            return;

        var (last, passed, next) = (Length - FreeEnd, 0f, 0f);
        for (var i = 1; i < Points.Count; i++)
        {
            var leg = Vector2.Distance(Points[i - 1], Points[i]);
            for (; next <= Math.Min(passed + leg, last); next += PathIconsInterval)
                _iconPlaces.Add(leg == 0 ? Points[i] : Vector2.Lerp(Points[i - 1], Points[i], (next - passed) / leg));

            passed += leg;
        }
    }

    private void Draw(Painter painter, Picture? icon, Vector2 at, Vector2 direction)
    {
        if (PictureLibrary.Find(icon) is not { } drawing)
            return;

        painter.Canvas.Save();
        painter.Canvas.Translate(at.X, -at.Y);
        painter.Canvas.RotateRadians(MathF.Atan2(-direction.Y, direction.X));
        var place = SKRect.Create(-IconSize / 2, -IconSize / 2, IconSize, IconSize);
        foreach (var (x, y) in EdgeWidth > 0 ? Sides : [])
        {
            var side = place;
            side.Offset(x * EdgeWidth, y * EdgeWidth);
            drawing.Draw(painter.Canvas, side, Edge);
        }

        drawing.Draw(painter.Canvas, place, EndColour);
        painter.Canvas.Restore();
    }
}
