using System.Diagnostics.CodeAnalysis;
using System.Globalization;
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

    /// <summary>Whether they could be taken for each other where they meet on the map, in peace or in battle.</summary>
    public bool Resembles(Colour other) => DistanceTo(other) < Alike;

    /// <summary>In steps of red, green and blue together.</summary>
    public double DistanceTo(Colour other)
    {
        var (red, green, blue) = (Red - other.Red, Green - other.Green, Blue - other.Blue);
        return Math.Sqrt(red * red + green * green + blue * blue);
    }

    /// <param name="opacity">0 lets everything through, 1 nothing.</param>
    public Colour WithOpacity(float opacity) => this with { Alpha = (byte)MathF.Round(Math.Clamp(opacity, 0, 1) * byte.MaxValue) };

    public override string ToString() =>
        Alpha == byte.MaxValue ? $"#{Red:X2}{Green:X2}{Blue:X2}" : $"#{Red:X2}{Green:X2}{Blue:X2}{Alpha:X2}";

    static Colour IParsable<Colour>.Parse(string text, IFormatProvider? provider) => Parse(text);
    static bool IParsable<Colour>.TryParse(string? text, IFormatProvider? provider, out Colour colour) => TryParse(text, out colour);
}
