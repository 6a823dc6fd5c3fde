using Engine.Display;
using Foundation.Services;
using Foundation.Storage;
using Geography;
using SkiaSharp;

namespace Client.Shell;

/// <summary>Paints the dark world behind the menus.</summary>
/// <remarks>There is one for the whole program, so that the world doesn't move when scenes change.</remarks>
public sealed partial class BackdropPainter
{
    private static readonly SKColor Dark = new(0x0B, 0x14, 0x20);
    private static readonly SKColor Deep = new(0x0E, 0x1F, 0x31);
    private static readonly SKColor Light = new(0x16, 0x36, 0x50);
    private static readonly SKColor Land = new(0x2A, 0x38, 0x4D);
    private static readonly SKColor Line = new(0x46, 0x5A, 0x75);

    private readonly Lazy<SoftPicture> _sea = new(ComposeSea);
    [Service] private Lazy<WorldMap> _map;
    private Task<SKImage>? _painting;
    private (SKSizeI Size, BackdropView View) _painted;
    private ((SKSizeI Size, BackdropView View) Painted, SKImage Picture)? _finished;
    private int _backdrops;

    /// <summary>The sea alone, until the land is painted.</summary>
    public SoftPicture Sea => _sea.Value;

    public static void PaintSea(SKCanvas canvas, SKRect place)
    {
        using var paint = new SKPaint { IsDither = true };
        paint.Shader = SKShader.CreateRadialGradient(
            new SKPoint(place.Left + place.Width * 0.9f, place.Top),
            place.Width * 0.95f,
            [Light, Deep, Dark],
            [0, 0.6f, 1],
            SKShaderTileMode.Clamp);
        canvas.DrawRect(place, paint);
    }

    /// <returns>None when no picture of this size is painted yet.</returns>
    public SKImage? Find(SKSizeI size, BackdropView view) =>
        _finished is { } finished && finished.Painted == (size, view) ? finished.Picture : null;

    /// <summary>Pictures of the same size are painted once and shared.</summary>
    public async Task<SKImage> Paint(SKSizeI size, BackdropView view)
    {
        if (_painting is null || _painted != (size, view))
        {
            _painted = (size, view);
            _painting = Task.Run(() => Draw(size, view));
        }

        var picture = await _painting;
        if (_backdrops > 0)
            _finished = ((size, view), picture);

        return picture;
    }

    /// <summary>Counts a backdrop that uses these pictures.</summary>
    public void Enter() => _backdrops++;

    /// <summary>After the last backdrop, the pictures are freed: each is as large as the window.</summary>
    public void Leave()
    {
        _backdrops--;
        if (_backdrops > 0)
            return;

        Sea.LetRest();
        _finished?.Picture.Dispose();
        (_painting, _finished) = (null, null);
    }

    private static SoftPicture ComposeSea()
    {
        var sea = new SoftPicture(new SKSizeI(240, 135));
        sea.Compose(canvas => PaintSea(canvas, SKRect.Create(sea.Size)));
        return sea;
    }

    private SKImage Draw(SKSizeI size, BackdropView view)
    {
        // The whole map takes 15 MB, and the menu can do without it.
        var unitsPerPixel = view.Width / size.Width;
        var shapes = _map.IsValueCreated
            ? _map.Value.DetailFor(unitsPerPixel)
            : WorldMap.LoadDetailFor(unitsPerPixel, ContentFolder.File(WorldMap.File));
        using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        AllCores.Paint(surface, canvas => Draw(canvas, size, view, shapes));
        return surface.Snapshot();
    }

    private static void Draw(SKCanvas canvas, SKSizeI size, BackdropView view, MapDetail shapes)
    {
        var place = SKRect.Create(size.Width, size.Height);
        PaintSea(canvas, place);

        canvas.Save();
        view.Apply(canvas, size.Width, size.Height);
        DrawLand(canvas, shapes, view.Line(0.3f));
        canvas.Restore();

        // Words stand on the left.
        using var shade = new SKPaint { IsDither = true };
        shade.Shader = SKShader.CreateLinearGradient(
            default,
            new SKPoint(size.Width * 0.62f, 0),
            [Dark.WithAlpha(0xF0), Dark.WithAlpha(0xD0), Dark.WithAlpha(0)],
            [0, 0.42f, 1],
            SKShaderTileMode.Clamp);
        canvas.DrawRect(place, shade);
    }

    private static void DrawLand(SKCanvas canvas, MapDetail shapes, float lineWidth)
    {
        using var land = new SKPath { FillType = SKPathFillType.EvenOdd };
        Add(land, shapes, shapes.Land);
        using var fill = new SKPaint { Color = Land, IsAntialias = true };
        canvas.DrawPath(land, fill);

        using var borders = new SKPath();
        foreach (ref readonly var border in shapes.BordersOf(BorderKind.Country))
            Add(borders, shapes.PointsOf(border), isClosed: false);

        using var line = new SKPaint { Color = Line, IsAntialias = true, IsStroke = true, StrokeWidth = lineWidth };
        canvas.DrawPath(borders, line);
    }

    internal static void Add(SKPath path, MapDetail shapes, ReadOnlySpan<MapRing> rings)
    {
        foreach (ref readonly var ring in rings)
            Add(path, shapes.PointsOf(ring), isClosed: true);
    }

    internal static void Add(SKPath path, ReadOnlySpan<System.Numerics.Vector2> points, bool isClosed)
    {
        path.MoveTo(points[0].X, points[0].Y);
        foreach (var point in points[1..])
            path.LineTo(point.X, point.Y);

        if (isClosed)
            path.Close();
    }
}
