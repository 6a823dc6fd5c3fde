using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Numerics;
using Newtonsoft.Json;

namespace Foundation.Values;

/// <summary>
/// A colour as data, saves and the drawing share it; written as "#RRGGBB", or "#RRGGBBAA" where it lets something shine through.
/// </summary>
[JsonConverter(typeof(TextValueConverter<Colour>))]
public readonly record struct Colour(byte Red, byte Green, byte Blue, byte Alpha = byte.MaxValue) : IParsable<Colour>
{
    public static Colour White => new(255, 255, 255);
    public static Colour Black => new(0, 0, 0);
    public static Colour Clear => new(0, 0, 0, 0);

    /// <param name="text">With or without the "#".</param>
    public static Colour Parse(string text) =>
        TryParse(text, out var colour) ? colour : throw new FormatException($"'{text}' is no colour like #RRGGBB or #RRGGBBAA");

    public static bool TryParse([NotNullWhen(true)] string? text, out Colour colour)
    {
        colour = default;
        var digits = text.AsSpan();
        if (digits.StartsWith("#"))
            digits = digits[1..];

        if (digits.Length is not (6 or 8)
            || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var rgba))
            return false;

        if (digits.Length == 6)
            rgba = rgba << 8 | byte.MaxValue;

        colour = new Colour((byte)(rgba >> 24), (byte)(rgba >> 16), (byte)(rgba >> 8), (byte)rgba);
        return true;
    }

    /// <summary>The colour on the way to another one, 0 being this one and 1 the other.</summary>
    public Colour Towards(Colour other, float share)
    {
        share = Math.Clamp(share, 0, 1);
        return new Colour(Mix(Red, other.Red), Mix(Green, other.Green), Mix(Blue, other.Blue), Mix(Alpha, other.Alpha));

        byte Mix(byte from, byte to) => (byte)MathF.Round(from + (to - from) * share);
    }

    /// <summary>A distance between colours. Nearer ones look alike on the map.</summary>
    public const double Alike = 60;

    /// <summary>Whether they could be taken for each other where they meet on the map.</summary>
    public bool Resembles(Colour other) => DistanceTo(other) < Alike;

    /// <summary>In steps of red, green and blue together.</summary>
    public double DistanceTo(Colour other)
    {
        var (red, green, blue) = (Red - other.Red, Green - other.Green, Blue - other.Blue);
        return Math.Sqrt(red * red + green * green + blue * blue);
    }

    /// <summary>
    /// Where it lies for the eye, to which equal distances look equally large (after Ottosson, "A perceptual color space for image
    /// processing"): how light it is, then from green to red and from blue to yellow.
    /// </summary>
    public Vector3 ToEye()
    {
        var (red, green, blue) = (Light(Red), Light(Green), Light(Blue));
        var l = MathF.Cbrt(0.41222147f * red + 0.53633254f * green + 0.05144599f * blue);
        var m = MathF.Cbrt(0.2119035f * red + 0.6806995f * green + 0.10739696f * blue);
        var s = MathF.Cbrt(0.08830246f * red + 0.28171884f * green + 0.6299787f * blue);
        return new Vector3(
            0.21045426f * l + 0.7936178f * m - 0.00407205f * s,
            1.9779985f * l - 2.4285922f * m + 0.4505937f * s,
            0.02590404f * l + 0.78277177f * m - 0.80867577f * s);

        static float Light(byte channel) => MathF.Pow((channel / 255f + 0.055f) / 1.055f, 2.4f);
    }

    /// <summary>How different they look: 0 for the same colour, 1 for black and white.</summary>
    public float SeenDistanceTo(Colour other) => Vector3.Distance(ToEye(), other.ToEye());

    /// <summary>The inverse of <see cref="ToEye"/>.</summary>
    /// <returns>Null where no screen can show it.</returns>
    public static Colour? FromEye(Vector3 seen)
    {
        var l = MathF.Pow(seen.X + 0.39633778f * seen.Y + 0.21580376f * seen.Z, 3);
        var m = MathF.Pow(seen.X - 0.10556135f * seen.Y - 0.06385417f * seen.Z, 3);
        var s = MathF.Pow(seen.X - 0.08948418f * seen.Y - 1.2914855f * seen.Z, 3);
        var (red, green, blue) = (
            4.0767417f * l - 3.3077116f * m + 0.23096993f * s,
            -1.268438f * l + 2.6097574f * m - 0.34131938f * s,
            -0.0041960863f * l - 0.7034186f * m + 1.7076147f * s);
        return Math.Min(red, Math.Min(green, blue)) < 0 || Math.Max(red, Math.Max(green, blue)) > 1
            ? null
            : new Colour(Channel(red), Channel(green), Channel(blue));

        static byte Channel(float light) => (byte)MathF.Round(255 * Math.Max(1.055f * MathF.Pow(light, 1 / 2.4f) - 0.055f, 0));
    }

    /// <param name="opacity">0 lets everything through, 1 nothing.</param>
    public Colour WithOpacity(float opacity) => this with { Alpha = (byte)MathF.Round(Math.Clamp(opacity, 0, 1) * byte.MaxValue) };

    public override string ToString() =>
        Alpha == byte.MaxValue ? $"#{Red:X2}{Green:X2}{Blue:X2}" : $"#{Red:X2}{Green:X2}{Blue:X2}{Alpha:X2}";

    static Colour IParsable<Colour>.Parse(string text, IFormatProvider? provider) => Parse(text);
    static bool IParsable<Colour>.TryParse(string? text, IFormatProvider? provider, out Colour colour) => TryParse(text, out colour);
}
