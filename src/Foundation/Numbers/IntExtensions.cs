namespace Foundation.Numbers;

/// <summary>Short texts for whole amounts of money.</summary>
public static class IntExtensions
{
    /// <inheritdoc cref="FloatExtensions.ConvertToPriceString"/>
    public static string ConvertToPriceString(this int amount) => ((float)amount).ConvertToPriceString();
}
