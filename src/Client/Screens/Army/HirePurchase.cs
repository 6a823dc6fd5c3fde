using Client.Widgets;
using Game.Economy.Shops;

namespace Client.Screens.Army;

/// <summary>Hires as many as wanted. When it is none, the button tells what one would cost.</summary>
/// <param name="itemFor">What is bought for so many.</param>
internal sealed class HirePurchase(Func<int, CountryShopItemData> itemFor, CountryShopCounter counter) : IPurchase
{
    /// <summary>Of the money, as long as the player hasn't chosen himself: the last ones are the dearest, and other things cost something, too.</summary>
    public const double UsualShare = 0.5;

    /// <summary>What there is to say about the price before it is explained.</summary>
    public string Note { get; init; } = "";

    public double Purse => counter.Purse;

    /// <summary>How many were hired by the last click, if there was one.</summary>
    public int? LastCount { get; set; }

    public Offer Look(int count) => Of(Math.Max(count, 1)).Look(1);

    public void Buy(int count)
    {
        LastCount = count;
        Of(count).Buy(1);
    }

    public string Explain(int count) => Note + Of(Math.Max(count, 1)).Explain(1);

    /// <summary>What the next one and the last one of so many cost.</summary>
    public (double First, double Last) PriceOfEach(int count, int kinds) =>
        (PriceOf(1) / kinds, PriceOfLast(count, Look(count)) / kinds);

    /// <param name="share">Of the money that may be spent.</param>
    /// <param name="mostForLast">How many times as much as the first one the last one may cost.</param>
    public int FindMost(int most, double share = 1, double mostForLast = double.PositiveInfinity)
    {
        // To work out a price takes time, and the sheet of an army asks for those of all units as it opens.
        var isPicky = double.IsFinite(mostForLast) && most > 0;
        var (least, money, mostOfLast) = (0, share * Purse, isPicky ? mostForLast * PriceOf(1) : 0);
        while (least < most)
        {
            var middle = least + (most - least + 1) / 2;
            if (Look(middle) is { State: OfferState.Open } offer && offer.Price <= money && !(isPicky && PriceOfLast(middle, offer) > mostOfLast))
                least = middle;
            else
                most = middle - 1;
        }

        return least;
    }

    private double PriceOfLast(int count, Offer all) => count > 1 ? PriceOf(all) - PriceOf(count - 1) : PriceOf(1);

    private double PriceOf(int count) => PriceOf(Look(count));

    /// <summary>With its cents: a whole dollar is much for one soldier.</summary>
    private static double PriceOf(Offer offer) => offer.Origin?.Amount ?? 0;

    private IPurchase Of(int count) => counter.Sell(itemFor(count));
}
