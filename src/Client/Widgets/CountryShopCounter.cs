using Game.Analytics;
using Game.Economy.Money;
using Game.Economy.Shops;
using Game.World.Players;

namespace Client.Widgets;

/// <summary>Gives buttons what they sell for countries: a factory, its next level, a better bank, or all that lies in the cart.</summary>
public sealed class CountryShopCounter
{
    private IWorldCountryShop _shop = null!;
    private IWorldPlayersManager _players = null!;
    private IGameplayEconomyManager _economy = null!;
    private AnalyticsManager _events = null!;
    private PriceWords _words = null!;

    public void Construct(IWorldCountryShop shop, IWorldPlayersManager players, IGameplayEconomyManager economy, AnalyticsManager events, PriceWords words) =>
        (_shop, _players, _economy, _events, _words) = (shop, players, economy, events, words);

    /// <summary>What the player can spend here.</summary>
    public double Purse => _economy.GetPurse(_players.GetMyPlayerData());

    public IPurchase Sell(CountryShopItemData item) => new ShopPurchase(this, item);

    public IPurchase SellCart() => new CartPurchase(this);

    public sealed record ShopPurchase(CountryShopCounter Counter, CountryShopItemData Item) : IPurchase
    {
        public double Purse => Counter.Purse;

        public Offer Look(int count) => Counter._shop.Look(Item);

        public void Buy(int count) => Counter._shop.Buy(Item);

        public string Explain(int count) => Counter._words.Explain(Look(count));
    }

    /// <summary>All of it, or nothing.</summary>
    private sealed record CartPurchase(CountryShopCounter Counter) : IPurchase
    {
        public double Purse => Counter.Purse;

        public Offer Look(int count) => Counter._shop.LookAtCart();

        public void Buy(int count)
        {
            if (Counter._shop.BuyAllShopItemsInCart())
                Counter._events.CustomEvent("ConfirmPurchase");
        }

        public string Explain(int count) => Counter._words.Explain(Look(count));
    }
}
