using System.Runtime.InteropServices;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets.Pictures;

/// <summary>A picture that can be drawn at any size.</summary>
public abstract class Drawing
{
    /// <summary>Its own width and height; only their relation matters for drawings that stay sharp.</summary>
    public abstract SKSize Size { get; }

    /// <summary>Whether the picture has only a shape, and takes whatever colour it is drawn in.</summary>
    public virtual bool IsSign => false;

    /// <param name="tint">White leaves a coloured picture as it is; its alpha fades any picture.</param>
    /// <param name="radius">Rounds the corners.</param>
    public abstract void Draw(SKCanvas canvas, SKRect place, Colour tint, float radius = 0);

    /// <summary>Draws a line around the shape of a sign. Other pictures have none.</summary>
    public virtual void DrawOutline(SKCanvas canvas, SKRect place, Colour colour, float width)
    {
    }
}

/// <summary>An icon of one shape, in the colour of the text around it.</summary>
internal sealed class SignDrawing : Drawing
{
    // Of its own, since the copy is made while the shared brushes are in use.
    [ThreadStatic]
    private static SKPaint? _ink;

    private readonly SKPath _shape;
    private readonly SKSize _size;
    private readonly SizedCopies _copies;

    public SignDrawing(SKPath shape, SKSize size)
    {
        (_shape, _size) = (shape, size);
        _copies = new SizedCopies((canvas, place, _, colour) =>
        {
            _ink ??= new SKPaint { IsAntialias = true };
            _ink.Color = colour;
            DrawShape(canvas, place, _ink);
        });
    }

    public override SKSize Size => _size;

    public override bool IsSign => true;

    public override void Draw(SKCanvas canvas, SKRect place, Colour tint, float radius = 0)
    {
        // Copied in its colour: a bare shape would be coloured anew, pixel by pixel, each time it is drawn.
        var colour = Brushes.ToSkia(tint with { Alpha = byte.MaxValue });
        if (!_copies.TryDraw(canvas, place, 0, Brushes.Tint(Colour.White with { Alpha = tint.Alpha }), colour))
            DrawShape(canvas, place, Brushes.Fill(tint));
    }

    public override void DrawOutline(SKCanvas canvas, SKRect place, Colour colour, float width) =>
        DrawShape(canvas, place, Brushes.Line(colour, width * _size.Width / place.Width));

    private void DrawShape(SKCanvas canvas, SKRect place, SKPaint brush)
    {
        canvas.Save();
        canvas.Translate(place.Left, place.Top);
        canvas.Scale(place.Width / _size.Width, place.Height / _size.Height);
        canvas.DrawPath(_shape, brush);
        canvas.Restore();
    }
}

/// <summary>A picture with colours of its own. It is worked out once for each size in which it is shown.</summary>
public abstract class ColouredDrawing : Drawing
{
    private readonly SizedCopies _copies;

    protected ColouredDrawing() => _copies = new SizedCopies((canvas, place, radius, _) => DrawClipped(canvas, place, radius));

    public sealed override void Draw(SKCanvas canvas, SKRect place, Colour tint, float radius = 0)
    {
        var brush = Brushes.Tint(tint);
        if (_copies.TryDraw(canvas, place, radius, brush))
            return;

        canvas.SaveLayer(place, brush);
        DrawClipped(canvas, place, radius);
        canvas.Restore();
    }

    protected abstract void Draw(SKCanvas canvas, SKRect place);

    private void DrawClipped(SKCanvas canvas, SKRect place, float radius)
    {
        canvas.Save();
        if (radius > 0)
            canvas.ClipRoundRect(new SKRoundRect(place, radius), antialias: true);
        else
            canvas.ClipRect(place);
        Draw(canvas, place);
        canvas.Restore();
    }
}

/// <summary>A picture made of pixels, such as a portrait or a screenshot.</summary>
public sealed class ImageDrawing(SKImage image) : ColouredDrawing
{
    // Halved sizes in between keep a large picture calm when it is shown small.
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);
    private static readonly SKSamplingOptions Quick = new(SKFilterMode.Linear);

    public override SKSize Size => new(image.Width, image.Height);

    protected override void Draw(SKCanvas canvas, SKRect place)
    {
        // Large places are drawn anew each time: there, mixing halved sizes takes 20 times as long and gains nothing.
        var width = canvas.TotalMatrix.MapRect(place).Width;
        canvas.DrawImage(image, place, width > SizedCopies.Widest && width > image.Width / 2f ? Quick : Smooth);
    }
}

/// <summary>
/// A picture of drawing steps, such as a flag. In memory the steps take five times as much as in their file, and reading them again is
/// fast. So they are only there while it is drawn: most flags on the map wait for a closer look.
/// </summary>
internal sealed class RecordedDrawing : ColouredDrawing
{
    /// <summary>From the left edge of one picture in a file to that of the next, in their width.</summary>
    private const int Step = 2;

    private readonly string _path;
    private readonly int _index;

    /// <param name="index">Which one of the pictures that stand beside each other in the file.</param>
    public RecordedDrawing(string path, int index)
    {
        (_path, _index) = (path, index);

        // Each of these files begins with its kind, a version and the bounds of what it draws.
        Span<byte> start = stackalloc byte[28];
        using var file = File.OpenHandle(path);
        RandomAccess.Read(file, start, 0);
        Size = start.StartsWith("skiapict"u8) ? MemoryMarshal.Read<SKRect>(start[12..]).Size : throw Broken();
    }

    public override SKSize Size { get; }

    protected override void Draw(SKCanvas canvas, SKRect place)
    {
        using var steps = SKPicture.Deserialize(File.ReadAllBytes(_path)) ?? throw Broken();
        canvas.Translate(place.Left, place.Top);
        canvas.Scale(place.Width / Size.Width, place.Height / Size.Height);
        canvas.Translate(-_index * Step * Size.Width, 0);

        // To draw it as one picture would leave out all but the first.
        steps.Playback(canvas);
    }

    private static IOException Broken() => new("the file holds no drawing.");
}
