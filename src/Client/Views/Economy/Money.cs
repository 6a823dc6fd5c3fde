using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Numbers;
using Game.Economy.Prices;
using Game.Economy.Shops;

namespace Client.Views.Economy;

/// <summary>How money is written everywhere.</summary>
public static class Money
{
    /// <summary>Money per second. Larger incomes are shortened like prices.</summary>
    private const double LongestIncome = 10_000;

    /// <summary>A share of the price. Smaller differences come from rounding and aren't shown.</summary>
    private const double LeastShareToTell = 0.005;

    /// <summary>48.62k$; −120$</summary>
    public static string Write(double amount) => Shorten(amount) + "$";

    /// <summary>1,234,567.89$; −1,500.50$, where there is room for all of it</summary>
    public static string InFull(double amount) => Figures.WithCents(amount) + "$";

    /// <summary>1,234,567$, where the cents have no room</summary>
    public static string WithoutCents(double amount) => Figures.Whole(Math.Round(amount)) + "$";

    /// <summary>48.6k$, where exact numbers don't matter.</summary>
    public static string WriteRoughly(double amount) => Write(Round(amount, digits: 3));

    /// <summary>+48.62k$; −120$</summary>
    public static string Signed(double amount) => (amount > 0 ? "+" : "") + Write(amount);

    /// <summary>+126.4 / s; +28.71k / s</summary>
    public static string PerSecond(double amount) => Math.Abs(amount) < LongestIncome
        ? Figures.Signed(amount, decimals: 2) + " / s"
        : $"{(amount > 0 ? "+" : "")}{Shorten(amount)} / s";

    /// <summary>The same inside a text: green, or red for a loss.</summary>
    public static string PerSecondInColour(double amount) => $"<color={(amount < 0 ? Theme.Bad : Theme.Good)}>{PerSecond(amount)}</color>";

    /// <summary>Rounded, for sums where exact numbers don't matter.</summary>
    /// <returns>So many digits and zeros: 1234 becomes 1200.</returns>
    public static double Round(double amount, int digits = 2)
    {
        var step = Math.Pow(10, Math.Max(Math.Floor(Math.Log10(Math.Max(Math.Abs(amount), 1))) - digits + 1, 0));
        return Math.Round(amount / step) * step;
    }

    /// <summary>Why a price differs from its data set.</summary>
    /// <returns>A line for the base price and one for each reason; empty without any.</returns>
    public static string Explain(Offer offer, WorldSources world)
    {
        IReadOnlyList<PricePart> parts = offer switch
        {
            { Origin: { } price } => world.Get<IPriceCalculatorService>().GetPartsOf(price),

            // The reasons of all things in a cart would be too long to read: only their sum is told.
            { Base: > 0 } when Math.Abs(offer.Price / offer.Base - 1) > LeastShareToTell =>
                [new(PriceReason.Discounts, offer.Price / offer.Base)],
            _ => [],
        };
        return parts.Count == 0 ? "" : string.Join('\n', parts.Select(SayPart).Prepend(world.Say(Terms.BasePrice, Write(offer.Base))));

        string SayPart(PricePart part) => $"{SayReason(part)}: {Figures.Factor(part.Factor)}";

        string SayReason(PricePart part) => part.Reason switch
        {
            PriceReason.Wealth => world.Say(Terms.RichCountry),
            PriceReason.Abroad => world.Say(Terms.Abroad),
            PriceReason.Factories => world.Say(Terms.FactoriesYouHave, Figures.Whole(part.Count)),
            _ => world.Say(part.Factor < 1 ? Terms.Discounts : Terms.Surcharges),
        };
    }

    private static string Shorten(double amount) => amount.ConvertToPriceString().Replace("-", Figures.Minus, StringComparison.Ordinal);
}
