using System.Globalization;
using System.Numerics;

namespace Foundation.Numbers;

/// <summary>Short texts for amounts of money.</summary>
public static class FloatExtensions
{
    /// <summary>At most two decimals: 12.35k.</summary>
    public static string ConvertToPriceString(this float amount) => PriceText.Write(amount, Math.Abs(amount), "0.##");

    /// <summary>At most one decimal: 12.3k.</summary>
    public static string ConvertToPriceStringWithRoundingOneNumber(this float amount) => PriceText.Write(amount, Math.Abs(amount), "0.#");

    /// <summary>No decimals: 12k. Debts are written out: -2500.</summary>
    public static string ConvertToPriceStringWithRounding(this float amount) => PriceText.Write(amount, amount, "0");
}

/// <summary>Short texts for large amounts of money.</summary>
public static class DoubleExtensions
{
    /// <inheritdoc cref="FloatExtensions.ConvertToPriceString"/>
    public static string ConvertToPriceString(this double amount) => PriceText.Write(amount, Math.Abs(amount), "0.##");
}

/// <summary>Short texts for whole amounts of money.</summary>
public static class IntExtensions
{
    /// <inheritdoc cref="FloatExtensions.ConvertToPriceString"/>
    public static string ConvertToPriceString(this int amount) => ((float)amount).ConvertToPriceString();
}

/// <summary>Shortens amounts of money: 12.5k, 3.1kk.</summary>
public static class PriceText
{
    private const double Thousand = 1_000;
    private const double Million = 1_000_000;
    private const string Millions = "kk";

    /// <param name="size">What decides how far the amount is shortened.</param>
    internal static string Write<T>(T amount, T size, string format) where T : IFloatingPoint<T>
    {
        if (size < T.CreateTruncating(Thousand))
            return Write(amount, format);

        return size < T.CreateTruncating(Million)
            ? Write(amount / T.CreateTruncating(Thousand), format) + "k"
            : Write(amount / T.CreateTruncating(Million), format) + Millions;
    }

    // The third part of the format is for numbers that round to 0, which would read "-0" otherwise.
    private static string Write<T>(T number, string format) where T : IFloatingPoint<T> =>
        number.ToString($"{format};-{format};0", CultureInfo.InvariantCulture);
}
