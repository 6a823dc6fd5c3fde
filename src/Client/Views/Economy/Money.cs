using Foundation.Numbers;

namespace Client.Views.Economy;

/// <summary>How money is written everywhere.</summary>
public static class Money
{
    /// <summary>From here on an income is shortened as prices are.</summary>
    private const double LongestIncome = 10_000;

    /// <summary>48.62k$; −120$</summary>
    public static string Write(double amount) => Shorten(amount) + "$";

    /// <summary>48.6k$, where nobody counts with it.</summary>
    public static string WriteRoughly(double amount) => Write(Round(amount, digits: 3));

    /// <summary>+48.62k$; −120$</summary>
    public static string Signed(double amount) => (amount > 0 ? "+" : "") + Write(amount);

    /// <summary>+126.4 / s; +28.71k / s</summary>
    public static string PerSecond(double amount) => Math.Abs(amount) < LongestIncome
        ? Figures.Signed(amount, decimals: 2) + " / s"
        : $"{(amount > 0 ? "+" : "")}{Shorten(amount)} / s";

    /// <summary>For sums that nobody counts with.</summary>
    /// <returns>So many digits and zeros: 1234 becomes 1200.</returns>
    public static double Round(double amount, int digits = 2)
    {
        var step = Math.Pow(10, Math.Max(Math.Floor(Math.Log10(Math.Max(Math.Abs(amount), 1))) - digits + 1, 0));
        return Math.Round(amount / step) * step;
    }

    private static string Shorten(double amount) => amount.ConvertToPriceString().Replace("-", Figures.Minus, StringComparison.Ordinal);
}
