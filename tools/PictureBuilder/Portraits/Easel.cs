using System.Globalization;
using SkiaSharp;

namespace PictureBuilder.Portraits;

/// <summary>A colour with variants for the shade and for warm light.</summary>
public readonly record struct Ink(byte Red, byte Green, byte Blue, byte Alpha = 255)
{
    public static implicit operator Ink(string hex)
    {
        var value = int.Parse(hex.AsSpan(1), NumberStyles.HexNumber);
        return new Ink((byte)(value >> 16), (byte)(value >> 8), (byte)value);
    }

    public static implicit operator SKColor(Ink ink) => new(ink.Red, ink.Green, ink.Blue, ink.Alpha);

    public float Brightness => (0.3f * Red + 0.59f * Green + 0.11f * Blue) / 255;

    /// <summary>From 0 for the same colour to 1 for black and white.</summary>
    public float Distance(Ink other) =>
        MathF.Sqrt((Red - other.Red) * (Red - other.Red) * 0.3f
            + (Green - other.Green) * (Green - other.Green) * 0.5f
            + (Blue - other.Blue) * (Blue - other.Blue) * 0.2f) / 255;

    public Ink Mix(Ink other, float share) =>
        new(Between(Red, other.Red, share), Between(Green, other.Green, share), Between(Blue, other.Blue, share), Alpha);

    public Ink Dark(float share) => Mix("#1A0E20", share);

    public Ink Lit(float share) => Mix("#FFE9C8", share);

    public Ink Sheer(float opacity) => this with { Alpha = (byte)MathF.Round(255 * opacity) };

    private static byte Between(byte from, byte to, float share) => (byte)MathF.Round(from + (to - from) * share);
}

/// <summary>Draws flat forms without outlines, lit from the upper left: each has its colour and one darker side with a hard edge.</summary>
public sealed class Easel(SKCanvas canvas)
{
    private static readonly SKPoint TowardsLight = new(-0.94f, -0.34f);

    /// <summary>Nothing is drawn meanwhile.</summary>
    public bool IsResting { get; set; }

    public static SKPath Path(string data) => SKPath.ParseSvgPathData(data) ?? throw new InvalidDataException($"'{data}' is no path.");

    /// <summary>A smooth line through all points.</summary>
    public static SKPath Smooth(ReadOnlySpan<(float X, float Y)> points, bool closed = true)
    {
        var path = new SKPath();
        path.MoveTo(points[0].X, points[0].Y);
        Join(path, points, closed);
        if (closed)
            path.Close();
        return path;
    }

    /// <summary>The band between two smooth lines that run the same way.</summary>
    public static SKPath Band(ReadOnlySpan<(float X, float Y)> outer, ReadOnlySpan<(float X, float Y)> inner)
    {
        var path = Smooth(outer, closed: false);
        var back = inner.ToArray();
        Array.Reverse(back);
        path.LineTo(back[0].X, back[0].Y);
        Join(path, back, closed: false);
        path.Close();
        return path;
    }

    private static void Join(SKPath path, ReadOnlySpan<(float X, float Y)> points, bool closed)
    {
        var count = points.Length;
        for (var i = 0; i < (closed ? count : count - 1); i++)
        {
            var before = points[closed ? (i + count - 1) % count : Math.Max(0, i - 1)];
            var from = points[i];
            var to = points[(i + 1) % count];
            var after = points[closed ? (i + 2) % count : Math.Min(count - 1, i + 2)];
            path.CubicTo(
                from.X + (to.X - before.X) / 6, from.Y + (to.Y - before.Y) / 6,
                to.X - (after.X - from.X) / 6, to.Y - (after.Y - from.Y) / 6,
                to.X, to.Y);
        }
    }

    public static SKPath OvalPath(float x, float y, float width, float height)
    {
        var path = new SKPath();
        path.AddOval(new SKRect(x - width, y - height, x + width, y + height));
        return path;
    }

    public static SKPath BoxPath(float x, float y, float width, float height, float round)
    {
        var path = new SKPath();
        path.AddRoundRect(SKRect.Create(x, y, width, height), round, round);
        return path;
    }

    /// <summary>A form with corners, such as a gear.</summary>
    public static SKPath Corners(IEnumerable<(float X, float Y)> points)
    {
        var path = new SKPath();
        path.AddPoly([.. points.Select(point => new SKPoint(point.X, point.Y))]);
        return path;
    }

    /// <summary>What two forms have in common.</summary>
    public static SKPath Common(SKPath one, SKPath other) => one.Op(other, SKPathOp.Intersect);

    public void Shape(string data, Ink colour) => Shape(Path(data), colour);

    public void Shape(SKPath path, Ink colour)
    {
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        Draw(path, paint);
    }

    /// <summary>A form with its darker side.</summary>
    /// <param name="depth">How far the shade reaches in, as a share of the form.</param>
    public void Form(string data, Ink colour, float depth = 0.26f, float shade = 0.26f) => Form(Path(data), colour, depth, shade);

    /// <inheritdoc cref="Form(string, Ink, float, float)"/>
    public void Form(SKPath path, Ink colour, float depth = 0.26f, float shade = 0.26f)
    {
        Shape(path, colour);

        // The form may be turned or mirrored, the light is not.
        if (!canvas.TotalMatrix.TryInvert(out var inverse))
            return;
        var light = inverse.MapVector(TowardsLight.X, TowardsLight.Y);
        var reach = depth * MathF.Min(path.TightBounds.Width, path.TightBounds.Height) / light.Length;
        using var lit = new SKPath(path);
        lit.Transform(SKMatrix.CreateTranslation(light.X * reach, light.Y * reach));
        Shape(path.Op(lit, SKPathOp.Difference), colour.Dark(shade));
    }

    public void Line(string data, Ink colour, float width) => Line(Path(data), colour, width);

    public void Line(SKPath path, Ink colour, float width)
    {
        using var paint = new SKPaint
        {
            Color = colour,
            IsAntialias = true,
            IsStroke = true,
            StrokeWidth = width,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
        };
        Draw(path, paint);
    }

    public void Oval(float x, float y, float width, float height, Ink colour) => Shape(OvalPath(x, y, width, height), colour);

    public void Ball(float x, float y, float width, float height, Ink colour, float depth = 0.24f) =>
        Form(OvalPath(x, y, width, height), colour, depth);

    /// <summary>A box with its darker side.</summary>
    public void Box(float x, float y, float width, float height, Ink colour, float round = 0, float depth = 0.26f) =>
        Form(BoxPath(x, y, width, height, round), colour, depth);

    public void Flat(float x, float y, float width, float height, Ink colour, float round = 0) =>
        Shape(BoxPath(x, y, width, height, round), colour);

    /// <summary>A soft spot of light or colour.</summary>
    public void Glow(float x, float y, float radius, Ink colour, SKPath? within = null)
    {
        using var paint = new SKPaint { IsAntialias = true };
        paint.Shader = SKShader.CreateRadialGradient(new SKPoint(x, y), radius, [colour, colour.Sheer(0)], SKShaderTileMode.Clamp);
        var spot = OvalPath(x, y, radius, radius);
        Draw(within == null ? spot : Common(spot, within), paint);
    }

    /// <summary>
    /// A wall of light and shade around a lit spot. Only one gradient is used, since it takes longer to draw than the whole person.
    /// </summary>
    public void Wall(SKRect place, SKPoint lit, float radius, Ink[] colours, float[] distances)
    {
        using var paint = new SKPaint();
        paint.Shader =
            SKShader.CreateRadialGradient(lit, radius, [.. colours.Select(colour => (SKColor)colour)], distances, SKShaderTileMode.Clamp);
        if (!IsResting)
            canvas.DrawRect(place, paint);
    }

    /// <summary>Darkness that rises from the lower edge.</summary>
    public void Foot(SKRect place, Ink colour)
    {
        using var paint = new SKPaint();
        paint.Shader = SKShader.CreateLinearGradient(
            new SKPoint(0, place.Top), new SKPoint(0, place.Bottom), [colour.Sheer(0), colour], SKShaderTileMode.Clamp);
        if (!IsResting)
            canvas.DrawRect(place, paint);
    }

    /// <summary>Draws something at a place of its own, turned and enlarged around it.</summary>
    public void At(float x, float y, float turn, float scale, Action draw) => At(x, y, turn, scale, scale, draw);

    /// <inheritdoc cref="At(float, float, float, float, Action)"/>
    public void At(float x, float y, float turn, float across, float down, Action draw)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(turn);
        canvas.Scale(across, down);
        draw();
        canvas.Restore();
    }

    private void Draw(SKPath path, SKPaint paint)
    {
        if (!IsResting && !path.IsEmpty)
            canvas.DrawPath(path.IsOval || path.IsRoundRect ? path : Rounded(path), paint);
    }

    /// <summary>
    /// Rounds to eighths of a unit, so that rounding errors of different machines don't change the files, and the files are small.
    /// </summary>
    private static SKPath Rounded(SKPath path)
    {
        var rounded = new SKPath { FillType = path.FillType };
        var points = new SKPoint[4];
        using var steps = path.CreateRawIterator();
        for (var verb = steps.Next(points); verb != SKPathVerb.Done; verb = steps.Next(points))
        {
            for (var i = 0; i < points.Length; i++)
                points[i] = new SKPoint(MathF.Round(points[i].X * 8) / 8, MathF.Round(points[i].Y * 8) / 8);

            switch (verb)
            {
                case SKPathVerb.Move:
                    rounded.MoveTo(points[0]);
                    break;
                case SKPathVerb.Line:
                    rounded.LineTo(points[1]);
                    break;
                case SKPathVerb.Quad:
                    rounded.QuadTo(points[1], points[2]);
                    break;
                case SKPathVerb.Conic:
                    rounded.ConicTo(points[1], points[2], steps.ConicWeight());
                    break;
                case SKPathVerb.Cubic:
                    rounded.CubicTo(points[1], points[2], points[3]);
                    break;
                case SKPathVerb.Close:
                    rounded.Close();
                    break;
            }
        }

        return rounded;
    }
}
