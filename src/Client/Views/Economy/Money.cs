using System.Globalization;
using Foundation.Numbers;

namespace Client.Views.Economy;

/// <summary>How money is written everywhere.</summary>
public static class Money
{
    /// <summary>From here on an income is shortened as prices are.</summary>
    private const double LongestIncome = 10_000;

    /// <summary>48.62k$</summary>
    public static string Write(double amount) => amount.ConvertToPriceString() + "$";

    /// <summary>+ 126.4 / s; + 28.71k / s</summary>
    public static string PerSecond(double amount) => Math.Abs(amount) < LongestIncome
        ? Math.Round(amount, 2).ToString("+ 0.##;-0.##;0", CultureInfo.InvariantCulture) + " / s"
        : $"{(amount > 0 ? "+ " : "")}{amount.ConvertToPriceString()} / s";
}
