using Client.Screens.War;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Game.Economy.Shops;

namespace Client.Hud;

/// <summary>
/// Hires with one click what all threatened countries of the player still need: who has seen how it is done doesn't want to open each warning. Countries
/// that aren't worth their soldiers are left to him.
/// </summary>
public sealed class DefendAllButton : Row, IPurchase
{
    private readonly Func<IEnumerable<MilitaryWarningArgs>> _findThreats;
    private readonly List<(MilitaryWarningArgs Threat, double Price)> _chosen = [];
    private IWorldCountryShop _shop = null!;
    private CountryShopCounter _counter = null!;
    private WorldSources _world = null!;

    /// <param name="findThreats">All that would fall, the gravest first.</param>
    public DefendAllButton(Func<IEnumerable<MilitaryWarningArgs>> findThreats)
    {
        _findThreats = findThreats;
        Add(Button);
        Add(new Every(1, Choose));
    }

    public PurchaseButton Button { get; } = new() { Grow = 1, IsSecond = true, Active = false };

    double IPurchase.Purse => _counter.Purse;

    public void Construct(IWorldCountryShop shop, CountryShopCounter counter, WorldSources world) => (_shop, _counter, _world) = (shop, counter, world);

    Offer IPurchase.Look(int count) => Offer.For(_chosen.Sum(static chosen => chosen.Price));

    void IPurchase.Buy(int count)
    {
        // Those who come to help against the first attacker may be enough for the second one.
        foreach (var (threat, price) in _chosen)
            if (_shop.Look(threat.Defence) is { State: OfferState.Open, Price: > 0 } offer && offer.Price <= price)
                _shop.Buy(threat.Defence);

        Choose();
    }

    /// <summary>As many as the player can pay for; and if he can't pay for any, the gravest, so that he sees what it takes.</summary>
    public void Choose()
    {
        _chosen.Clear();
        var (left, all) = (_counter.Purse, 0);
        foreach (var threat in _findThreats())
        {
            if (_shop.Look(threat.Defence) is not { State: OfferState.Open, Price: > 0 and var price } || !(threat.DefenderData.Key == _world.Me.BaseCountryKey || threat.IsWorth(_world, price)))
                continue;

            all++;
            if (price > left && _chosen.Count > 0)
                continue;

            _chosen.Add((threat, price));
            left -= price;
        }

        // Empty, it would keep the cards around it at a distance.
        (Button.Active, Floats) = (all > 0, all == 0);
        if (all == 0)
            return;

        Button.Purchase = this;
        Button.Verb = all == 1 ? _world.Say(Terms.DefendOne, CountryFacts.NameInText.Read(_world, _chosen[0].Threat.DefenderData))
            : _chosen.Count == all ? _world.Say(Terms.DefendAll, Figures.Whole(all))
            : _world.Say(Terms.DefendSome, Figures.Whole(_chosen.Count), Figures.Whole(all));
    }
}
