using System.Globalization;
using System.Numerics;

namespace Foundation.Numbers;

/// <summary>Shortens amounts of money for buttons and lines: 12.5k, 3.1kk.</summary>
internal static class PriceText
{
    private const double Thousand = 1_000;
    private const double Million = 1_000_000;

    /// <param name="size">What decides how far the amount is shortened.</param>
    public static string Write<T>(T amount, T size, string format) where T : IFloatingPoint<T>
    {
        if (size < T.CreateTruncating(Thousand))
            return Write(amount, format);

        return size < T.CreateTruncating(Million)
            ? Write(amount / T.CreateTruncating(Thousand), format) + "k"
            : Write(amount / T.CreateTruncating(Million), format) + "kk";
    }

    // The third part is for what rounds to nothing, which would read "-0" else.
    private static string Write<T>(T number, string format) where T : IFloatingPoint<T> =>
        number.ToString($"{format};-{format};0", CultureInfo.InvariantCulture);
}
