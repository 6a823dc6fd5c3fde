using Foundation.Services;
using Game.Economy.Money;
using Game.World.Countries;
using Game.World.Players;

namespace Game.Economy.Shops;

/// <summary>Something that the player can buy for a country. What is equal is the same offer, and lies in the cart only once.</summary>
public abstract record CountryShopItemData(string CountryKey)
{
    /// <summary>Whether it is also for sale in countries of others.</summary>
    public virtual bool IsSoldAbroad => false;
}

/// <summary>What can be done about something that is for sale, apart from the money for it.</summary>
/// <param name="Condition">The term of what is still missing, if it is locked.</param>
public readonly record struct Offer(OfferState State, double Price = 0, string Condition = "")
{
    /// <summary>Shops don't deal in cents: the player pays exactly what he reads.</summary>
    public static Offer For(double price) => new(OfferState.Open, Math.Ceiling(Math.Round(price, 2)));

    public static Offer Highest => new(OfferState.Highest);

    public static Offer Locked(string condition) => new(OfferState.Locked, Condition: condition);
}

/// <summary>How an offer stands.</summary>
public enum OfferState
{
    Open,
    Locked,

    /// <summary>There is nothing more to be had.</summary>
    Highest,
}

/// <summary>
/// Sells to the player at this computer what makes his countries better. Price and purchase come from here, so he pays what he has read,
/// and gets all of it or nothing.
/// </summary>
public interface IWorldCountryShop
{
    event Action<CountryShopItemData>? OnPlayerBuyedCountryShopItem;

    event Action? OnUpdatedShopCart;

    IReadOnlyList<CountryShopItemData> Cart { get; }

    Offer Look(CountryShopItemData item);

    /// <returns>False, and nothing has happened, when it can't be had or paid.</returns>
    bool Buy(CountryShopItemData item);

    /// <summary>What is in the cart already, or can't be had, stays out.</summary>
    void AddShopItemToCart(CountryShopItemData item);

    void RemoveShopItemFromCart(CountryShopItemData item);

    void ClearShopCart();

    /// <summary>The price of everything in the cart that can still be had.</summary>
    Offer LookAtCart();

    /// <returns>False, and nothing has happened, when the money isn't enough for all of it.</returns>
    bool BuyAllShopItemsInCart();
}

/// <summary>Knows all about one kind of thing that is for sale.</summary>
public interface ICountryShopItemHandler
{
    bool IsCanProcessingShopItem(CountryShopItemData item);

    Offer Look(CountryShopItemData item);

    /// <summary>It is paid.</summary>
    void ApplyShopItem(CountryShopItemData item);
}

/// <inheritdoc cref="ICountryShopItemHandler"/>
public abstract class BaseCountryShopItemHandler<T> : ICountryShopItemHandler where T : CountryShopItemData
{
    public bool IsCanProcessingShopItem(CountryShopItemData item) => item is T;

    public Offer Look(CountryShopItemData item) => Look((T)item);

    public void ApplyShopItem(CountryShopItemData item) => ApplyShopItem((T)item);

    protected abstract Offer Look(T item);

    protected abstract void ApplyShopItem(T item);
}

/// <inheritdoc cref="IWorldCountryShop"/>
public sealed class WorldCountryShop : IWorldCountryShop
{
    private readonly List<CountryShopItemData> _cart = [];

    private IReadOnlyList<ICountryShopItemHandler> _handlers = [];
    private IWorldPlayersManager _players = null!;
    private IWorldCountriesManager _countries = null!;
    private IGameplayEconomyManager _economy = null!;

    public event Action<CountryShopItemData>? OnPlayerBuyedCountryShopItem;
    public event Action? OnUpdatedShopCart;

    public IReadOnlyList<CountryShopItemData> Cart => _cart;

    public void Construct(
        IReadOnlyList<ICountryShopItemHandler> handlers, IWorldPlayersManager players, IWorldCountriesManager countries, IGameplayEconomyManager economy)
    {
        _handlers = handlers;
        _players = players;
        _countries = countries;
        _economy = economy;
    }

    /// <summary>A screen may still be open when its country is lost.</summary>
    public Offer Look(CountryShopItemData item) =>
        item.IsSoldAbroad || _countries.GetCountryData(item.CountryKey)?.CurrentOwnerPlayerKey == _players.GetMyPlayerData().Key
            ? HandlerOf(item).Look(item)
            : Offer.Highest;

    public bool Buy(CountryShopItemData item) => Look(item) is { State: OfferState.Open } offer && Buy([item], offer.Price);

    public void AddShopItemToCart(CountryShopItemData item)
    {
        if (_cart.Contains(item) || Look(item).State != OfferState.Open)
            return;

        _cart.Add(item);
        OnUpdatedShopCart.Tell();
    }

    public void RemoveShopItemFromCart(CountryShopItemData item)
    {
        if (_cart.Remove(item))
            OnUpdatedShopCart.Tell();
    }

    public void ClearShopCart()
    {
        if (_cart.Count == 0)
            return;

        _cart.Clear();
        OnUpdatedShopCart.Tell();
    }

    public Offer LookAtCart()
    {
        var price = 0.0;
        var isAnythingLeft = false;
        foreach (var item in _cart)
        {
            if (Look(item) is not { State: OfferState.Open } offer)
                continue;

            price += offer.Price;
            isAnythingLeft = true;
        }

        return isAnythingLeft ? Offer.For(price) : Offer.Highest;
    }

    public bool BuyAllShopItemsInCart()
    {
        if (LookAtCart() is not { State: OfferState.Open } offer || !Buy(_cart.FindAll(item => Look(item).State == OfferState.Open), offer.Price))
            return false;

        ClearShopCart();
        return true;
    }

    private bool Buy(List<CountryShopItemData> items, double price)
    {
        var isBought = false;
        _economy.Buy(_players.GetMyPlayerData().Key, price, () =>
        {
            foreach (var item in items)
                HandlerOf(item).ApplyShopItem(item);

            isBought = true;
        });

        if (isBought)
            foreach (var item in items)
                OnPlayerBuyedCountryShopItem.Tell(item);

        return isBought;
    }

    private ICountryShopItemHandler HandlerOf(CountryShopItemData item)
    {
        foreach (var handler in _handlers)
            if (handler.IsCanProcessingShopItem(item))
                return handler;

        throw new InvalidOperationException($"Nobody sells {item}. Register an {nameof(ICountryShopItemHandler)} for it.");
    }
}
