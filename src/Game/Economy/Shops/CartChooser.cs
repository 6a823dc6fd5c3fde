using Game.Progress.Tutorial;
using Game.World.Players;

namespace Game.Economy.Shops;

/// <summary>Something that could be bought, and what it would bring. Wishes that are compared all count the same: money, followers, power.</summary>
public sealed record Wish(CountryShopItemData Item, double Gain);

/// <summary>What is best bought together.</summary>
/// <param name="Price">Of all of it, bought one after the other.</param>
/// <param name="IsAffordable">Else it is the one thing to save for.</param>
public sealed record BestBuy(IReadOnlyList<CountryShopItemData> Items, double Price, double Gain, bool IsAffordable)
{
    /// <summary>For money, the seconds until it has paid back.</summary>
    public double Payback => Price / Gain;
}

/// <summary>Chooses what pays back soonest, as far as the player's money goes, and buys all of it at once. So an empire of ninety countries takes no more clicks than one.</summary>
public sealed class CartChooser
{
    /// <summary>What takes so many times longer to pay back than the best isn't bought beside it: it is better to save for that.</summary>
    private const double LongestPayback = 5;

    /// <summary>Of the income. Whoever builds his home goes on step by step: a click adds no more than this, and isn't the whole way of an hour.</summary>
    private const double StepOfIncome = 0.05;

    private IWorldCountryShop _shop = null!;
    private IWorldPlayersManager _players = null!;
    private ITutorialService _tutorial = null!;

    public void Construct(IWorldCountryShop shop, IWorldPlayersManager players, ITutorialService tutorial) =>
        (_shop, _players, _tutorial) = (shop, players, tutorial);

    /// <summary>Puts first what pays back soonest. With hundreds of wishes it takes a moment, so it is done again only when they have changed.</summary>
    public IReadOnlyList<Wish> Rank(IEnumerable<Wish> wishes) =>
    [
        .. wishes
            .Where(wish => wish.Gain > 0)
            .Select(wish => new { Wish = wish, Offer = _shop.Look(wish.Item) })
            .Where(known => known.Offer.State == OfferState.Open)
            .OrderBy(known => known.Offer.Price / known.Wish.Gain)
            .Select(known => known.Wish),
    ];

    /// <param name="ranked">By <see cref="Rank"/>, or one step after the other.</param>
    /// <param name="worthwhile">What costs no more for each unit of its gain is good in any case: for money, the seconds in which it pays back.</param>
    /// <param name="income">
    /// Money per second, where that is what the wishes bring: nothing is bought that pays back later than the money for something better is there.
    /// </param>
    /// <param name="isInOrder">Nothing is bought without what comes before it: preachers would find no temple.</param>
    /// <param name="share">Of the player's money that may be spent on more than one thing.</param>
    /// <param name="isOneStep">Whether no more than a small part of the income is added at once.</param>
    /// <returns>None when there is nothing to be had. In a lesson all is free, and the player shall choose himself.</returns>
    public BestBuy? Choose(IReadOnlyList<Wish> ranked, double worthwhile = 0, double income = 0, bool isInOrder = false, double share = 1, bool isOneStep = false)
    {
        if (_tutorial.IsAnyTutorialActive)
            return null;

        var money = share * _players.GetMyPlayerData().Balance;
        var items = new List<CountryShopItemData>();
        var (price, gain, best, wait) = (0.0, 0.0, default(BestBuy), double.PositiveInfinity);
        foreach (var wish in ranked)
        {
            // What makes the next one dearer may already be among them.
            if (_shop.Look(wish.Item, items) is not { State: OfferState.Open } offer)
                continue;

            best ??= new BestBuy([wish.Item], offer.Price, wish.Gain, IsAffordable: false);
            if (offer.Price / wish.Gain > Math.Min(Math.Max(LongestPayback * best.Payback, worthwhile), wait))
                break;

            if (price + offer.Price > money && isInOrder)
                break;

            if (price + offer.Price > money)
            {
                if (income > 0)
                    wait = Math.Min(wait, (price + offer.Price - money) / income);

                continue;
            }

            items.Add(wish.Item);
            price += offer.Price;
            gain += wish.Gain;
            if (isOneStep && gain >= StepOfIncome * income)
                break;
        }

        return items.Count > 0 ? new BestBuy(items, price, gain, IsAffordable: true) : best;
    }

    /// <returns>False, and nothing has happened, when it costs more by now.</returns>
    public bool Buy(BestBuy choice) => _shop.Buy(choice.Items, choice.Price);
}
