using Foundation.Numbers;
using Game.Rewards;

namespace Client.Views.Economy;

/// <summary>How money is written everywhere.</summary>
public static class Money
{
    /// <summary>From here on an income is shortened as prices are.</summary>
    private const double LongestIncome = 10_000;

    /// <summary>48.62k$; −120$</summary>
    public static string Write(double amount) => Shorten(amount) + "$";

    /// <summary>48.6k$, where nobody counts with it.</summary>
    public static string WriteRoughly(double amount) => Write(GiftMoney.Round(amount, digits: 3));

    /// <summary>+48.62k$; −120$</summary>
    public static string Signed(double amount) => (amount > 0 ? "+" : "") + Write(amount);

    /// <summary>+126.4 / s; +28.71k / s</summary>
    public static string PerSecond(double amount) => Math.Abs(amount) < LongestIncome
        ? Figures.Signed(amount, decimals: 2) + " / s"
        : $"{(amount > 0 ? "+" : "")}{Shorten(amount)} / s";

    private static string Shorten(double amount) => amount.ConvertToPriceString().ForReaders().Replace("-", Figures.Minus, StringComparison.Ordinal);
}
