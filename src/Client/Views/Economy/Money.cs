using System.Globalization;
using Foundation.Numbers;

namespace Client.Views.Economy;

/// <summary>How money is written everywhere.</summary>
public static class Money
{
    /// <summary>48.62k$</summary>
    public static string Write(double amount) => amount.ConvertToPriceString() + "$";

    /// <summary>+ 126.4 / s</summary>
    public static string PerSecond(double amount) => Math.Round(amount, 2).ToString("+ 0.##;-0.##;0", CultureInfo.InvariantCulture) + " / s";
}
