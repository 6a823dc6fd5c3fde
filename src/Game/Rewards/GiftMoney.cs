namespace Game.Rewards;

/// <summary>Presents of money: they bring what the data sets say.</summary>
public sealed class GiftMoney
{
    public double Fit(double usual) => usual;

    public double Grow(double usual, double power = 0) => usual;

    public double Reward(double usual, double seconds) => usual;

    public int TimeOf(int usualSeconds) => usualSeconds;

    /// <returns>Two digits and zeros.</returns>
    public static double Round(double money, int digits = 2)
    {
        var step = Math.Pow(10, Math.Max(Math.Floor(Math.Log10(Math.Max(Math.Abs(money), 1))) - digits + 1, 0));
        return Math.Round(money / step) * step;
    }
}
