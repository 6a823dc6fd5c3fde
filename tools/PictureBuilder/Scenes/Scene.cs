using ContentBuilder.Sources;
using SkiaSharp;

namespace PictureBuilder.Scenes;

/// <summary>
/// A colour in daylight, written "#RRGGBB", which takes on the light of the scene; or light itself, which stays as it is.
/// </summary>
public readonly record struct Dye(SKColor Colour, bool Glows)
{
    public static readonly Dye Lamp = SKColor.Parse("#FFD98E");

    public static implicit operator Dye(string colour) => new(SKColor.Parse(colour), false);

    public static implicit operator Dye(SKColor colour) => new(colour, true);
}

/// <summary>
/// The picture of one country while it is painted: flat shapes, the light they stand in, and chance that always falls the same.
/// </summary>
public sealed class Scene(SKCanvas canvas, string seed, Light light, SKPoint sun)
{
    public const int Width = 1088;
    public const int Height = SceneSheet.Height;

    private readonly Random _random = new(seed.Aggregate(7, (hash, letter) => unchecked(hash * 31 + letter)));
    private float _air;

    public Light Light => light;

    public SKPoint Sun => sun;

    public float Between(float least, float most) => least + (most - least) * _random.NextSingle();

    /// <returns>True once in so many times.</returns>
    public bool Chance(int times) => _random.Next(times) == 0;

    public T Pick<T>(params ReadOnlySpan<T> choice) => choice[_random.Next(choice.Length)];

    // ---- Shapes

    /// <param name="outline">As in the "d" of an SVG path.</param>
    public void Fill(Dye colour, string outline, float alpha = 1)
    {
        using var path = SKPath.ParseSvgPathData(outline);
        Fill(colour, path, alpha);
    }

    public void Fill(Dye colour, SKPath path, float alpha = 1)
    {
        using var paint = Paint(colour, alpha);
        canvas.DrawPath(path, paint);
    }

    /// <param name="points">x and y of each corner.</param>
    public void Poly(Dye colour, params ReadOnlySpan<float> points)
    {
        using var path = new SKPath();
        for (var i = 0; i < points.Length; i += 2)
        {
            if (i == 0)
                path.MoveTo(points[0], points[1]);
            else
                path.LineTo(points[i], points[i + 1]);
        }

        path.Close();
        Fill(colour, path);
    }

    /// <summary>A soft shape through all points; a point given twice is a sharp corner.</summary>
    public void Soft(Dye colour, params ReadOnlySpan<float> points)
    {
        using var path = SoftPath(points);
        Fill(colour, path);
    }

    public void Rect(Dye colour, float x, float y, float width, float height, float alpha = 1, float round = 0)
    {
        using var paint = Paint(colour, alpha);
        canvas.DrawRoundRect(x, y, width, height, round, round, paint);
    }

    public void Dot(Dye colour, float x, float y, float radius, float alpha = 1) => Oval(colour, x, y, radius, radius, alpha);

    public void Oval(Dye colour, float x, float y, float radiusX, float radiusY, float alpha = 1)
    {
        using var paint = Paint(colour, alpha);
        canvas.DrawOval(x, y, radiusX, radiusY, paint);
    }

    public void Line(Dye colour, float width, string course, float alpha = 1)
    {
        using var path = SKPath.ParseSvgPathData(course);
        Line(colour, width, path, alpha);
    }

    public void Line(Dye colour, float width, SKPath path, float alpha = 1, params float[] dashes)
    {
        using var paint = Paint(colour, alpha);
        using var effect = dashes.Length > 0 ? SKPathEffect.CreateDash(dashes, 0) : null;
        paint.IsStroke = true;
        paint.StrokeWidth = width;
        paint.StrokeCap = dashes.Length > 0 ? SKStrokeCap.Butt : SKStrokeCap.Round;
        paint.StrokeJoin = SKStrokeJoin.Round;
        paint.PathEffect = effect;
        canvas.DrawPath(path, paint);
    }

    /// <param name="boxes">x, y, width and height of each: windows, posts, bricks.</param>
    public void Boxes(Dye colour, params ReadOnlySpan<float> boxes)
    {
        using var path = new SKPath();
        for (var i = 0; i < boxes.Length; i += 4)
            path.AddRect(SKRect.Create(boxes[i], boxes[i + 1], boxes[i + 2], boxes[i + 3]));

        Fill(colour, path);
    }

    /// <summary>A rectangle whose colour fades from its top to its bottom.</summary>
    public void Fade(float x, float y, float width, float height, float[] places, params SKColor[] colours)
    {
        using var shader = SKShader.CreateLinearGradient(new(0, y), new(0, y + height), colours, places, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawRect(x, y, width, height, paint);
    }

    public void Glow(float x, float y, float radius, float[] places, params SKColor[] colours)
    {
        using var shader = SKShader.CreateRadialGradient(new(x, y), radius, colours, places, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawRect(x - radius, y - radius, radius * 2, radius * 2, paint);
    }

    // ---- Places

    /// <summary>What is drawn until the end of the block stands at this place, in this size; a size below 0 turns it round.</summary>
    public Placed At(float x, float y, float size = 1, float turn = 0)
    {
        var placed = new Placed(this, canvas.Save(), _air);
        canvas.Translate(x, y);
        canvas.RotateDegrees(turn);
        canvas.Scale(size, MathF.Abs(size));
        return placed;
    }

    /// <summary>What is drawn until the end of the block lies behind so much air, from 0 to 1.</summary>
    public Placed Behind(float air)
    {
        var placed = new Placed(this, canvas.Save(), _air);
        _air = air;
        return placed;
    }

    /// <summary>What is drawn until the end of the block shows only inside the shape.</summary>
    public Placed Inside(SKPath shape)
    {
        var placed = new Placed(this, canvas.Save(), _air);
        canvas.ClipPath(shape, antialias: true);
        return placed;
    }

    public readonly struct Placed(Scene scene, int save, float air) : IDisposable
    {
        public void Dispose()
        {
            scene.Restore(save);
            scene._air = air;
        }
    }

    /// <summary>A soft closed line through all points (Catmull-Rom); a point given twice is a sharp corner.</summary>
    public static SKPath SoftPath(params ReadOnlySpan<float> points)
    {
        var count = points.Length / 2;
        var path = new SKPath();
        path.MoveTo(points[0], points[1]);

        for (var i = 0; i < count; i++)
        {
            var (before, from, to, after) = (At(points, i - 1), At(points, i), At(points, i + 1), At(points, i + 2));
            path.CubicTo(
                from.X + (to.X - before.X) / 6, from.Y + (to.Y - before.Y) / 6, to.X - (after.X - from.X) / 6,
                    to.Y - (after.Y - from.Y) / 6, to.X, to.Y);
        }

        path.Close();
        return path;

        static SKPoint At(ReadOnlySpan<float> points, int i)
        {
            var index = (i * 2 + points.Length) % points.Length;
            return new SKPoint(points[index], points[index + 1]);
        }
    }

    private void Restore(int save) => canvas.RestoreToCount(save);

    private SKPaint Paint(Dye dye, float alpha)
    {
        var colour = dye.Glows ? dye.Colour : Light.Mix(light.On(dye.Colour), light.Haze, _air);
        return new SKPaint { Color = colour.WithAlpha((byte)(colour.Alpha * alpha)), IsAntialias = true };
    }
}
