using Game.Economy.Shops;

namespace Client.Screens.Army;

/// <summary>Hires as many as wanted. With 0, the button shows the price of one.</summary>
/// <param name="itemFor">Makes the item for a number of units.</param>
internal sealed class HirePurchase(Func<int, CountryShopItemData> itemFor, IWorldCountryShop shop) : IPurchase
{
    public double Purse => Of(1).Purse;

    public Offer Look(int count) => Of(Math.Max(count, 1)).Look(1);

    public void Buy(int count) => Of(count).Buy(1);

    /// <returns>As many as so much money pays, up to the given number. What is ticked keeps its money and its room.</returns>
    public int FindMost(int most, double money)
    {
        var least = 0;
        money -= shop.LookAtCart().Price;
        while (least < most)
        {
            var middle = least + (most - least + 1) / 2;
            if (shop.Look(itemFor(middle), shop.Cart) is { State: OfferState.Open } offer && offer.Price <= money)
                least = middle;
            else
                most = middle - 1;
        }

        return least;
    }

    private IPurchase Of(int count) => shop.Sell(itemFor(count));
}
