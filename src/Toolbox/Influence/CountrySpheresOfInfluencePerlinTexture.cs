using System.Numerics;
using Foundation.Randoms;
using Foundation.Values;

namespace Toolbox.Influence;

/// <summary>Where the noise begins and how fine it is. What rises above the threshold has the colour.</summary>
public sealed record PerlinSource
{
    public float XOrg { get; set; } = 128;
    public float YOrg { get; set; } = 128;
    public float Scale { get; init; } = 1;
    public float Scale2 { get; init; } = 1;
    public float Treshold { get; set; }
    public Colour Color { get; set; } = new(255, 0, 0);
}

/// <summary>Shows a faith as clouds, which flow together as it spreads.</summary>
public sealed class CountrySpheresOfInfluencePerlinTexture : BaseCountrySpheresOfInfluenceTexture
{
    private const int Softness = 5;
    private const float Sigma = 3;

    /// <summary>From this share on, the whole country has the colour.</summary>
    private const float NearlyAll = 0.95f;

    private readonly IRandomSource _random;
    private readonly GaussianBlurJobSystem _blur = new();

    /// <param name="source">Null draws clouds of its own.</param>
    public CountrySpheresOfInfluencePerlinTexture(
        string countryName, int width, int height, Colour emptyColor, IRandomSource random, PerlinSource? source = null)
        : base(countryName, width, height, emptyColor)
    {
        _random = random;
        PerlinSource = source ?? new PerlinSource { Scale2 = 3 };
        if (source is null)
            MoveClouds();
    }

    public PerlinSource PerlinSource { get; }

    public static float CalculatePerlinTreshold(float spreadValue) => spreadValue switch
    {
        >= NearlyAll => -1,
        < 0 => 1,
        _ => 1 - spreadValue,
    };

    protected override void Paint(bool isOther, bool isQuick)
    {
        if (isOther && !isQuick)
            MoveClouds();

        (PerlinSource.Color, PerlinSource.Treshold) = (SpreadColor, CalculatePerlinTreshold(SpreadValue));
        GeneratePerlinTexturePixels();
        if (!isQuick)
            _blur.ApplyGaussianBlur(Texture.Pixels, Width, Height, Softness, Sigma);
    }

    private void MoveClouds() => (PerlinSource.XOrg, PerlinSource.YOrg) = (_random.Float(-1, 1), _random.Float(-1, 1));

    private void GeneratePerlinTexturePixels()
    {
        var (source, lowest, highest) = (PerlinSource, float.MaxValue, float.MinValue);
        for (var index = 0; index < Texture.Pixels.Length; index++)
        {
            var place = new Vector2(index % Width / (float)Width, index / Width / (float)Height);
            var start = new Vector2(source.XOrg, source.YOrg);
            var noise = PerlinNoise.At(start + place * source.Scale) - PerlinNoise.At(start + place * source.Scale2);

            // Measured against what came before, so the first pixel has no height and stays empty.
            (lowest, highest) = (Math.Min(lowest, noise), Math.Max(highest, noise));
            var height = (noise - lowest) / (highest - lowest);
            Texture.Pixels[index] = height > source.Treshold ? source.Color : EmptyColor;
        }
    }
}

/// <summary>Hills and valleys without an end, the same at each call.</summary>
public static class PerlinNoise
{
    /// <returns>About −1 to 1, and 0 at whole numbers.</returns>
    public static float At(Vector2 point)
    {
        var (x, y) = ((int)MathF.Floor(point.X), (int)MathF.Floor(point.Y));
        var (right, down) = (point.X - x, point.Y - y);
        return float.Lerp(
            float.Lerp(Slope(x, y, right, down), Slope(x + 1, y, right - 1, down), Smooth(right)),
            float.Lerp(Slope(x, y + 1, right, down - 1), Slope(x + 1, y + 1, right - 1, down - 1), Smooth(right)),
            Smooth(down));

        static float Smooth(float way) => way * way * way * (way * (way * 6 - 15) + 10);
    }

    /// <summary>How high the slope that belongs to a corner is at a distance from it.</summary>
    private static float Slope(int x, int y, float right, float down)
    {
        // Any mix of the bits will do that gives neighbours directions of their own.
        var mix = (uint)x * 0x9E3779B1 ^ (uint)y * 0x85EBCA77;
        mix = (mix ^ mix >> 15) * 0x2C1B3C6D;
        var (sin, cos) = MathF.SinCos((mix >> 8) * (MathF.Tau / (1 << 24)));
        return cos * right + sin * down;
    }
}
