/*
 * Wraps a canvas with seeded chance and with factories for the paints and outlines drawn on it.
 * The random generator belongs to the sheet and moves on with each Between, Chance or Pick, so a
 * repeatable picture needs the same seed and the same order of calls. The paints and paths handed
 * out are new native objects, which the caller has to dispose.
 */
using SkiaSharp;

namespace ContentBuilder.Painting;

/// <summary>A canvas with the handful of strokes that all pictures are made of, and chance that always falls the same for one picture.</summary>
public sealed class Sheet(SKCanvas canvas, string seed)
{
    /// <summary>
    /// Folds the letters into a number by hand, because string.GetHashCode differs from one run to
    /// the next. Overflow wraps round; "a" gives 7 * 31 + 97 = 314.
    /// </summary>
    private readonly Random _random = new(seed.Aggregate(7, (hash, letter) => unchecked(hash * 31 + letter)));

    public SKCanvas Canvas => canvas;

    public float Between(float least, float most) => least + (most - least) * _random.NextSingle();

    /// <returns>True once in so many times.</returns>
    public bool Chance(int times) => _random.Next(times) == 0;

    public T Pick<T>(params ReadOnlySpan<T> choice) => choice[_random.Next(choice.Length)];

    public static SKPaint Fill(SKColor colour) => new() { Color = colour, IsAntialias = true };

    public static SKPaint Line(SKColor colour, float width) =>
        new() { Color = colour, IsStroke = true, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round, IsAntialias = true };

    public static SKPath Shape(IEnumerable<SKPoint> points)
    {
        var path = new SKPath();
        path.AddPoly([.. points]);
        return path;
    }

    public static SKPaint Fade(SKPoint from, SKPoint to, SKColor[] colours, float[] places) => new()
    {
        IsAntialias = true,
        Shader = SKShader.CreateLinearGradient(from, to, colours, places, SKShaderTileMode.Clamp),
    };

    public static SKPaint Glow(SKPoint centre, float radius, SKColor[] colours, float[] places) => new()
    {
        IsAntialias = true,
        Shader = SKShader.CreateRadialGradient(centre, radius, colours, places, SKShaderTileMode.Clamp),
    };
}
