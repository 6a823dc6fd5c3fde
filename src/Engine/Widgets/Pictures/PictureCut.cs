using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets.Pictures;

/// <summary>
/// Where a picture is cut when it has another shape than its place. The edges move a little, so that they don't go through a sun, a nest or
/// the sails of a mill: what stands there is whole, or isn't seen at all.
/// </summary>
public static class PictureCut
{
    /// <summary>Enough pixels to find whatever catches the eye.</summary>
    private static readonly SKSizeI Sample = new(272, 153);

    /// <summary>Between two pixels of a sky, or of mountains in the haze, there is less.</summary>
    private const int LeastContrast = 36;

    /// <summary>Of each pixel at the side edges: a sun's soft light leaves little contrast, but nothing looks more cut.</summary>
    private const float CostOfSun = 400;

    /// <summary>The share of a picture's width below which a whole sun would cost what the scene is about.</summary>
    private const float NarrowPlace = 0.5f;

    /// <summary>At the sides, both edges count alike.</summary>
    private static readonly Costs Across = new(Back: 2400, On: 4800, AtStart: 1, Harmless: 0, MostAtEnd: float.PositiveInfinity);

    /// <summary>Nobody sees the lower edge of a picture that fades there.</summary>
    private static readonly Costs DownFading = Across with { MostAtEnd = 0 };

    /// <summary>
    /// A sun or a tower that loses its head is worse than many houses without their feet, but clouds may be cut. Far up there is only sky.
    /// </summary>
    private static readonly Costs Down = new(Back: 14000, On: 1600, AtStart: 12, Harmless: 240, MostAtEnd: 2500, Frame: 0.29f);

    /// <summary>How much contrast may be cut before the whole scene is left out.</summary>
    private const float CostOfScene = 3000;

    /// <summary>The farthest way of an edge, as a share of what is cut off.</summary>
    private const float LongestWay = 0.45f;

    /// <summary>The share of a picture's height below which a quiet edge would leave nothing but sky.</summary>
    private const float LowStrip = 0.42f;

    /// <summary>The largest share of what is cut off that lies above the seen part, or the sun would often be lost.</summary>
    private const float MostAbove = 0.64f;

    /// <summary>Rows or columns between the edge and the first thing.</summary>
    private const int Air = 5;

    /// <summary>What a scene is about stands a little to the right, beside the place for a portrait.</summary>
    private const float MiddleAcross = 0.64f;

    /// <returns>Where the whole picture lies, so that its cut part fills the room.</returns>
    /// <param name="top">The height at which the picture begins if nothing is in the way, as a share of its own.</param>
    /// <param name="fades">Whether its lower end fades.</param>
    public static SKRect Fill(Drawing picture, SKRect room, float top, bool fades)
    {
        var place = room.AspectFill(picture.Size);
        var (wide, high) = (room.Width / place.Width, room.Height / place.Height);
        var down = fades ? DownFading : Down;
        using var sample = Shrink(picture);
        var x = wide > 0.99f ? (1 - wide) / 2 : QuietestAcross(sample, wide);
        top = Math.Clamp(top, 0, (1 - high) * MostAbove);
        var y = high > 0.99f ? (1 - high) / 2
            : high < LowStrip ? top
            : Quietest(Contrasts(sample, isAcross: true, down.Frame), high, top, down);
        place.Location = new SKPoint(room.Left - x * place.Width, room.Top - y * place.Height);
        return place;
    }

    /// <summary>Lets what is painted melt into whatever lies behind it, from nothing to all of it.</summary>
    public static void Fade(SKCanvas canvas, SKPoint from, SKPoint to)
    {
        using var fade = new SKPaint { BlendMode = SKBlendMode.DstIn, IsDither = true };
        fade.Shader = SKShader.CreateLinearGradient(
            from,
            to,
            [SKColors.Black.WithAlpha(0), SKColors.Black.WithAlpha(0x38), SKColors.Black.WithAlpha(0xC8), SKColors.Black],
            [0, 0.3f, 0.7f, 1],
            SKShaderTileMode.Clamp);
        canvas.DrawPaint(fade);
    }

    private static float QuietestAcross(SKBitmap picture, float seen)
    {
        var sun = seen < NarrowPlace ? [] : FindSun(picture);
        var x = Quietest(Contrasts(picture, isAcross: false, 0), seen, MiddleAcross - seen / 2, Across, sun);

        // One column more, or the tip of a tree that ends there would be left as a speck.
        return Math.Min(x + 1f / picture.Width, 1 - seen);
    }

    /// <returns>Where the seen part begins, as a share of the length.</returns>
    /// <param name="sun">How much of it lies on each line, if that matters.</param>
    private static float Quietest(ReadOnlySpan<float> contrasts, float seen, float wanted, Costs costs, ReadOnlySpan<float> sun = default)
    {
        var length = contrasts.Length;
        var last = (int)((1 - seen) * length);
        wanted = Math.Clamp(wanted * length, 0, last);
        var all = Math.Max(Sum(contrasts), 1);
        var (best, least) = (0, float.PositiveInfinity);
        for (var start = 0; start <= last; start++)
        {
            var way = Math.Abs(start - wanted) / length;
            var end = Math.Min(start + (int)(seen * length), length - 1);
            var cut = 0f;

            // What begins right at the edge looks cut, too.
            foreach (var contrast in contrasts.Slice(start, Math.Min(Air, length - start)))
                cut = Math.Max(cut, contrast);

            var shown = Sum(contrasts[start..end]) / all;
            var cost = way * (start > wanted ? costs.On : costs.Back)
                + Math.Max(cut - costs.Harmless, 0) * costs.AtStart
                + Math.Min(contrasts[end], costs.MostAtEnd)
                + (1 - shown) * CostOfScene;
            if (!sun.IsEmpty)
                cost += Math.Max(sun[start], sun[end]) * CostOfSun;

            if (way <= LongestWay * (1 - seen) && cost < least)
                (best, least) = (start, cost);
        }

        return Math.Min(best / (float)length, 1 - seen);
    }

    private static float Sum(ReadOnlySpan<float> contrasts)
    {
        var sum = 0f;
        foreach (var contrast in contrasts)
            sum += contrast;

        return sum;
    }

    /// <summary>For each row or column of the picture, how much changes along it: what a cut there would go through.</summary>
    /// <param name="from">The share of each line that doesn't count.</param>
    private static float[] Contrasts(SKBitmap picture, bool isAcross, float from)
    {
        var pixels = picture.GetPixelSpan();
        var (count, length) = isAcross ? (picture.Height, picture.Width) : (picture.Width, picture.Height);
        var (toNextLine, toNext) = isAcross ? (picture.RowBytes, 4) : (4, picture.RowBytes);
        var contrasts = new float[count];
        for (var line = 0; line < count; line++)
            for (var i = (int)(length * from); i < length - 2; i++)
            {
                var (one, other) = (line * toNextLine + i * toNext, line * toNextLine + (i + 2) * toNext);
                var contrast = Math.Abs(pixels[one] - pixels[other])
                    + Math.Abs(pixels[one + 1] - pixels[other + 1])
                    + Math.Abs(pixels[one + 2] - pixels[other + 2]);
                if (contrast >= LeastContrast)
                    contrasts[line] += contrast;
            }

        return contrasts;
    }

    /// <summary>Suns and moons are nearly white, but warmer than snow.</summary>
    /// <returns>How many of its pixels each column of the picture has.</returns>
    private static float[] FindSun(SKBitmap picture)
    {
        var pixels = picture.GetPixelSpan();
        var columns = new float[picture.Width];
        for (var i = 0; i < pixels.Length; i += 4)
            if (pixels[i] > 0xFC && pixels[i + 1] > 0xEA && pixels[i + 2] is > 0xB0 and < 0xF4)
                columns[i / 4 % picture.Width]++;

        return columns;
    }

    private static SKBitmap Shrink(Drawing picture)
    {
        var bitmap = new SKBitmap(Sample.Width, Sample.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        picture.Draw(canvas, SKRect.Create(Sample.Width, Sample.Height), Colour.White);
        return bitmap;
    }

    /// <summary>What decides between two places for the edges, measured in contrast.</summary>
    /// <param name="Back">What it costs to move them by the whole length of the picture, towards its start.</param>
    /// <param name="On">The same towards its end.</param>
    /// <param name="AtStart">How much worse a cut is at the first edge than at the last one.</param>
    /// <param name="Harmless">So much may be cut there for nothing.</param>
    /// <param name="MostAtEnd">More than this makes a cut at the last edge no worse.</param>
    /// <param name="Frame">The share of the width at the left where a dark tree frames the scene, which may be cut.</param>
    private readonly record struct Costs(float Back, float On, float AtStart, float Harmless, float MostAtEnd, float Frame = 0);
}
