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
