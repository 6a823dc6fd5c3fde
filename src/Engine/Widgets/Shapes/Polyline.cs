using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Display;
using Engine.Widgets.Pictures;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>
/// A line through points, which count from the object's place, y upwards. Width and colour change evenly from its start to its end; it may
/// consist of dashes, or of a picture that repeats, and both can run along it.
/// </summary>
public class Polyline : Widget
{
    protected static readonly Colour Edge = Colour.White.WithOpacity(0.85f);

    private readonly List<Vector2> _points = [];
    private readonly SKPath _shape = new();
    private readonly SKPaint _paint = new() { IsAntialias = true };
    private SKRect _bounds;
    private bool _isShapeOld;

    public Polyline() => (Width, Height) = (0, 0);

    public IReadOnlyList<Vector2> Points => _points;

    public float StartWidth
    {
        get;
        set => Set(ref field, value);
    } = 1;

    public float EndWidth
    {
        get;
        set => Set(ref field, value);
    } = 1;

    public Colour StartColour
    {
        get;
        set => Set(ref field, value);
    } = Colour.White;

    public Colour EndColour
    {
        get;
        set => Set(ref field, value);
    } = Colour.White;

    /// <summary>The width of a light edge around it, for lines over ground of any colour.</summary>
    public float EdgeWidth { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>Length of a dash, with a gap as long after it. 0 draws an unbroken line.</summary>
    public float Dash
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Repeated along the line in place of its colour, and as high as the line is wide.</summary>
    public Picture? Tile
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>How far dashes and tiles have run along the line.</summary>
    public float Shift
    {
        get;
        set => Set(ref field, value);
    }

    public float Length
    {
        get
        {
            var length = 0f;
            for (var i = 1; i < _points.Count; i++)
                length += Vector2.Distance(_points[i - 1], _points[i]);

            return length;
        }
    }

    public override SKRect PaintBounds
    {
        get
        {
            var bounds = _bounds;
            var reach = Math.Max(StartWidth, EndWidth) + EdgeWidth;
            bounds.Inflate(reach, reach);
            return bounds;
        }
    }

    public void SetPoints(ReadOnlySpan<Vector2> points)
    {
        if (points.SequenceEqual(CollectionsMarshal.AsSpan(_points)))
            return;

        _points.Clear();
        _points.AddRange(points);
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var point in points)
            (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));

        _bounds = points.IsEmpty ? SKRect.Empty : new SKRect(min.X, -max.Y, max.X, -min.Y);
        _isShapeOld = true;
        Redraw();
    }

    protected internal override void Paint(Painter painter)
    {
        if (_points.Count < 2)
            return;

        if (PictureLibrary.Find(Tile) is { } drawing)
        {
            PaintTiles(painter.Canvas, drawing);
            return;
        }

        // Anything that moves over a long line draws it again, so its dashes are kept.
        if (_isShapeOld && Dash > 0)
            FindDashes();
        else if (_isShapeOld)
            FindShape();

        _isShapeOld = false;
        if (EdgeWidth > 0)
            painter.Canvas.DrawPath(_shape, Brushes.Line(Edge, 2 * EdgeWidth));

        SetColours(StartColour, EndColour);
        painter.Canvas.DrawPath(_shape, _paint);
    }

    private void PaintTiles(SKCanvas canvas, Drawing drawing)
    {
        var total = Length;
        var length = Math.Max(StartWidth, EndWidth) * drawing.Size.Width / drawing.Size.Height;
        if (length <= 0)
            return;

        var at = Shift % length;
        var passed = 0f;
        for (var i = 1; i < _points.Count; i++)
        {
            var way = _points[i] - _points[i - 1];
            var leg = way.Length();
            for (; at <= passed + leg && leg > 0; at += length)
            {
                var place = _points[i - 1] + way * ((at - passed) / leg);
                var width = float.Lerp(StartWidth, EndWidth, at / total);
                canvas.Save();
                canvas.Translate(place.X, -place.Y);
                canvas.RotateRadians(MathF.Atan2(-way.Y, way.X));
                drawing.Draw(
                    canvas, new SKRect(-length / 2, -width / 2, length / 2, width / 2), StartColour.Towards(EndColour, at / total));
                canvas.Restore();
            }

            passed += leg;
        }
    }

    private void SetColours(Colour first, Colour last)
    {
        _paint.Color = SKColors.White;
        _paint.Shader?.Dispose();
        _paint.Shader = null;
        if (first == last)
        {
            _paint.Color = Brushes.ToSkia(first);
            return;
        }

        var (start, end) = (_points[0], _points[^1]);
        _paint.Shader = SKShader.CreateLinearGradient(
            new SKPoint(start.X, -start.Y),
            new SKPoint(end.X, -end.Y),
            [Brushes.ToSkia(first), Brushes.ToSkia(last)],
            SKShaderTileMode.Clamp);
    }

    /// <summary>The outlines of all dashes.</summary>
    private void FindDashes()
    {
        _shape.Reset();
        using var way = new SKPath();
        way.MoveTo(_points[0].X, -_points[0].Y);
        for (var i = 1; i < _points.Count; i++)
            way.LineTo(_points[i].X, -_points[i].Y);

        using var dashes = SKPathEffect.CreateDash([Dash, Dash], -Shift);
        using var pen = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = (StartWidth + EndWidth) / 2, PathEffect = dashes };
        pen.GetFillPath(way, _shape);
    }

    /// <summary>The outline of the line: along one side to the end, and back along the other.</summary>
    private void FindShape()
    {
        _shape.Reset();
        var (total, passed) = (Length, 0f);
        for (var i = 0; i < _points.Count; i++)
        {
            passed += i == 0 ? 0 : Vector2.Distance(_points[i - 1], _points[i]);
            var side = SideAt(i) * float.Lerp(StartWidth, EndWidth, total == 0 ? 0 : passed / total) / 2;
            var point = _points[i] + side;
            if (i == 0)
                _shape.MoveTo(point.X, -point.Y);
            else
                _shape.LineTo(point.X, -point.Y);
        }

        for (var i = _points.Count - 1; i >= 0; i--)
        {
            var side = SideAt(i) * float.Lerp(StartWidth, EndWidth, total == 0 ? 0 : passed / total) / 2;
            var point = _points[i] - side;
            _shape.LineTo(point.X, -point.Y);
            passed -= i == 0 ? 0 : Vector2.Distance(_points[i - 1], _points[i]);
        }

        _shape.Close();
    }

    /// <summary>Across the line at one of its points, long enough that a bend is as wide as the legs beside it.</summary>
    private Vector2 SideAt(int index)
    {
        var before = Direction(Math.Max(index, 1));
        var after = Direction(Math.Min(index + 1, _points.Count - 1));
        var middle = before + after;
        if (middle.LengthSquared() < 0.01f)
            return new Vector2(-before.Y, before.X);

        middle = Vector2.Normalize(middle);

        // At a sharp bend, the corner would stick out like a thorn.
        return new Vector2(-middle.Y, middle.X) / Math.Max(Vector2.Dot(middle, before), 0.5f);
    }

    private Vector2 Direction(int index)
    {
        var way = _points[index] - _points[index - 1];
        return way == Vector2.Zero ? Vector2.UnitX : Vector2.Normalize(way);
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        _isShapeOld = true;
        Redraw();
    }
}
