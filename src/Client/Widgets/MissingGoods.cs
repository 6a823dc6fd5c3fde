using Client.Views.Economy;
using Client.Views.Facts;
using Game.Economy.Resources;
using Game.Economy.Shops;

namespace Client.Widgets;

/// <summary>Buys all resources that are short for something, each from the cheapest seller.</summary>
/// <param name="deals">At least one.</param>
public sealed class MissingGoods(WorldSources world, IReadOnlyList<ResourceDeal> deals) : IPurchase
{
    private readonly IReadOnlyList<ResourceDeal> _deals = deals;

    public double Purse => world.Purse;

    public Offer Look(int count) => Offer.Exactly(_deals.Sum(static deal => deal.Price));

    public void Buy(int count) => world.ResourceTrade.Buy(_deals);

    public string Explain(int count) => string.Join('\n', _deals.Select(deal =>
        $"{world.Texts.GetCountryNameLocalization(world.Players.GetPlayerData(deal.SellerKey)?.BaseCountryKey ?? "")}: "
        + $"{deal.Count} {world.Texts.GetResourceNameLocalization(deal.ResourceKey)}, {Money.Write(deal.Price)}"));

    /// <summary>Deals are searched again after every sale. With the same result, the button needn't change.</summary>
    public override bool Equals(object? other) => other is MissingGoods missing && _deals.SequenceEqual(missing._deals);

    public override int GetHashCode() => _deals.Count;
}
