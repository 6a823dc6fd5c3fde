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
