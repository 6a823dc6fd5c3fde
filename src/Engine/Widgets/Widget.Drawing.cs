using System.Numerics;
using Engine.Display;
using Engine.Objects;
using SkiaSharp;

namespace Engine.Widgets;

// The drawing of a widget, and the conversion of its points.
public partial class Widget
{
    private readonly bool _paints;
    private bool _isPaintOld;
    private (Vector3, float, Vector2, bool) _knownPlace;

    public Widget() => _paints = PaintingTypes.Paints(GetType());

    /// <summary>The pixels it covers now, as far as they can be seen.</summary>
    internal SKRectI Painted { get; set; }

    /// <summary>From its picture space to the pixels of the window.</summary>
    internal SKMatrix ToPixels { get; private set; }

    /// <summary>Its place in the order of drawing.</summary>
    internal int Step { get; set; } = -1;

    /// <summary>The depth by which it was sorted in, if it stands in the world on its own.</summary>
    internal float? StandingDepth { get; set; }

    internal bool HasNewDepth => StandingDepth is { } depth && depth != Depth;

    internal bool IsPainting => _paints;

    internal bool HasFailedToPaint { get; set; }

    internal KeptPicture? Kept { get; set; }

    /// <summary>How often it was drawn without a change in it or below it.</summary>
    internal int CalmDrawings { get; set; }

    /// <summary>Turns a point of the widget, counted from its pivot, into units of the screen, counted from the bottom left.</summary>
    public Vector2 ToScreen(Vector2 point) => Vector2.Transform(point, Matrix * SpaceToScreen());

    /// <summary>Where its middle stands on the screen.</summary>
    public Vector2 ScreenMiddle() => ToScreen((new Vector2(0.5f) - Pivot) * Size);

    /// <summary>Turns a point of the screen into one of the widget, counted from its pivot.</summary>
    public Vector2 FromScreen(Vector2 point) =>
        Matrix3x2.Invert(Matrix * SpaceToScreen(), out var back) ? Vector2.Transform(point, back) : Vector2.Zero;

    /// <summary>The rectangle of another widget in the units of this one, whether on the map or on the screen.</summary>
    public (Vector2 Min, Vector2 Max) BoundsOf(Widget other)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var corner in (ReadOnlySpan<Vector2>)[Vector2.Zero, Vector2.UnitX, Vector2.UnitY, Vector2.One])
        {
            var point = FromScreen(other.ToScreen((corner - other.Pivot) * other.Size));
            (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        }

        return (min, max);
    }

    /// <summary>Turns pixels of the window into the widget's picture space.</summary>
    internal SKPoint FromPixels(SKPoint pixels) =>
        ToPixels.TryInvert(out var back) ? back.MapPoint(pixels) : new SKPoint(float.NaN, float.NaN);

    /// <summary>Finds out anew where it is painted.</summary>
    internal void FindPlace(in Matrix3x2 space, SKRectI clip)
    {
        _isPaintOld = false;
        var place = (LocalPosition, LocalRotation, LocalScale, Mirrored);
        if (_knownPlace != place)
        {
            _knownPlace = place;
            ForgetPictures(Parent);
        }

        var corner = new Vector2(-Pivot.X * Size.X, (1 - Pivot.Y) * Size.Y);
        var m = new Matrix3x2(1, 0, 0, -1, corner.X, corner.Y) * Matrix * space;
        ToPixels = new SKMatrix(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);
        if (!_paints)
            return;

        var pixels = SKRectI.Intersect(PixelsOfPainting(), clip);
        Painted = pixels.Width > 0 && pixels.Height > 0 ? pixels : SKRectI.Empty;
    }

    /// <summary>Called when the camera of its scene is gone: it is no longer on the screen.</summary>
    internal void LoseSight() => (ToPixels, Painted) = (new SKMatrix { Persp2 = 1 }, SKRectI.Empty);

    internal SKRectI PixelsOfPainting()
    {
        // Far outside, whole numbers would overflow.
        const float far = 1e6f;
        var bounds = ToPixels.MapRect(PaintBounds);

        // Edges are smoothed over the neighbouring pixels, and letters reach a little over their line.
        return new SKRectI(
            (int)Math.Clamp(MathF.Floor(bounds.Left) - 1, -far, far),
            (int)Math.Clamp(MathF.Floor(bounds.Top) - 1, -far, far),
            (int)Math.Clamp(MathF.Ceiling(bounds.Right) + 1, -far, far),
            (int)Math.Clamp(MathF.Ceiling(bounds.Bottom) + 1, -far, far));
    }

    /// <summary>Whether nothing of it can be seen: it lies outside the screen or of a list that it belongs to.</summary>
    public bool IsClippedAway => _paints && !_isPaintOld && Painted.IsEmpty;

    /// <summary>
    /// Whether a list that it belongs to hid all of it when it was last laid out, also if its sheet has been closed since.
    /// </summary>
    public bool IsScrolledAway
    {
        get
        {
            var pixels = PixelsOfRectangle();
            for (var above = Parent; above is not null && !pixels.IsEmpty; above = above.Parent)
            {
                if (above is Widget { Clips: true } frame && !frame.PixelsOfRectangle().IntersectsWith(pixels))
                    return true;
            }

            return false;
        }
    }

    /// <summary>The pixels of its rectangle, where its children end if it clips them.</summary>
    internal SKRectI PixelsOfRectangle() => SKRectI.Round(ToPixels.MapRect(new SKRect(0, 0, Size.X, Size.Y)));

    /// <summary>Whether nothing behind it can be seen in a part of the window.</summary>
    internal bool Hides(SKRectI part)
    {
        if (ToPixels.SkewX != 0 || ToPixels.SkewY != 0 || !IsOpaque)
            return false;

        for (SceneObject? above = this; above is not null; above = above.Parent)
        {
            if (above is Widget { Alpha: < 1 })
                return false;
        }

        var pixels = ToPixels.MapRect(new SKRect(0, 0, Size.X, Size.Y));
        return pixels.Left <= part.Left && pixels.Top <= part.Top && pixels.Right >= part.Right && pixels.Bottom >= part.Bottom;
    }

    /// <summary>Something has changed here, so all kept copies that show it are out of date.</summary>
    internal static void ForgetPictures(SceneObject? changed)
    {
        for (; changed is not null; changed = changed.Parent)
        {
            if (changed is not Widget widget)
                continue;

            // The kept copy is off by a part of a pixel. A repaired part wouldn't match the rest, so all of it is drawn again.
            if (widget.Kept is { IsInexact: true } kept)
                widget.View?.Uncovered.Add(kept.Shown);

            // A widget that changes several times a second isn't worth a copy: making it costs more than drawing.
            widget.CalmDrawings = widget.Kept is { HasPaid: false } ? -TreePainter.Patience : Math.Min(widget.CalmDrawings, 0);
            widget.Kept?.Dispose();
            widget.Kept = null;
        }
    }

    private Matrix3x2 SpaceToScreen()
    {
        SceneObject root = this;
        while (root.Parent is not null)
            root = root.Parent;

        if (root is Canvas || Scene?.View is not { Area: { } area, Camera: { } camera })
            return Matrix3x2.Identity;

        Matrix3x2.Invert(area.ToPixels, out var toUnits);
        return area.ToPixelsFrom(camera, shaken: false) * toUnits;
    }

    private void PartIsOld(SKRect part)
    {
        if (_isPaintOld || View is not { } view)
            return;

        // Edges are smoothed over the neighbouring pixels.
        var pixels = SKRectI.Ceiling(ToPixels.MapRect(part), outwards: true);
        pixels.Inflate(1, 1);
        view.Uncovered.Add(SKRectI.Intersect(pixels, Painted));
    }

    private void PaintIsOld()
    {
        if (_isPaintOld || View is not { } view)
            return;

        _isPaintOld = true;
        view.Changed.Add(this);
    }

    /// <summary>What applies to the whole subtree has changed: so has its picture.</summary>
    internal void GroupChanged()
    {
        if (View is not { } view)
            return;

        ForgetPictures(Parent);
        PaintIsOld();
        view.GroupsChanged.Add(this);
    }
}
