using Foundation.Texts;
using Game.Economy.Money;
using Game.Economy.Shops;
using Game.World.Players;

namespace Client.Widgets;

/// <summary>Buys something for a country: a factory, its next level, a better bank.</summary>
public sealed class ShopPurchase(
    CountryShopItemData item, IWorldCountryShop shop, IWorldPlayersManager players, IGameplayEconomyManager economy, ITermTables terms) : IPurchase
{
    public PurchaseState Look(int count) => shop.Look(item) switch
    {
        { State: OfferState.Open } offer => PurchaseState.For(offer.Price, players.GetMyPlayerData(), economy),
        { State: OfferState.Locked } offer => PurchaseState.Locked(terms.GetTranslation(offer.Condition) ?? offer.Condition),
        _ => PurchaseState.Highest,
    };

    public void Buy(int count) => shop.Buy(item);
}

/// <summary>Gives buttons what they sell for countries.</summary>
public sealed class CountryShopCounter
{
    private IWorldCountryShop _shop = null!;
    private IWorldPlayersManager _players = null!;
    private IGameplayEconomyManager _economy = null!;
    private ITermTables _terms = null!;

    public void Construct(IWorldCountryShop shop, IWorldPlayersManager players, IGameplayEconomyManager economy, ITermTables terms) =>
        (_shop, _players, _economy, _terms) = (shop, players, economy, terms);

    public IPurchase Sell(CountryShopItemData item) => new ShopPurchase(item, _shop, _players, _economy, _terms);
}
