namespace Foundation.Numbers;

/// <summary>Short texts for large amounts of money.</summary>
public static class DoubleExtensions
{
    /// <inheritdoc cref="FloatExtensions.ConvertToPriceString"/>
    public static string ConvertToPriceString(this double amount) => PriceText.Write(amount, Math.Abs(amount), "0.##");
}
