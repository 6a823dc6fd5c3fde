using Client.Views.Economy;
using Client.Views.Facts;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using Game.Economy.Shops;

namespace Client.Widgets;

/// <summary>
/// Buys with one click whatever pays back soonest, as far as the money goes, and says before what that is: "Buy 3 factories, 2 banks · 4.1k$ ·
/// +3% · earned back in 7 min", or the name of a single thing. While nothing can be paid, it names the one thing to save for.
/// </summary>
public abstract class BestBuyButton : Row, IPurchase
{
    /// <summary>With fewer countries, the player builds them himself: what comes first is his decision, and one click for all would take it away.</summary>
    private const int CountriesToLookAfter = 5;

    private const double ClearlyBetter = 0.8;

    /// <summary>Of the money, as where soldiers are hired: one click in passing must not take what is needed elsewhere.</summary>
    private const double UsualShare = 0.5;

    private const double SecondsToSeeGain = 4;

    /// <summary>It buys much at once, so whoever holds it down has time to read what is next.</summary>
    private readonly PurchaseButton _button = new() { IsSecond = true, Pace = new HeldPace(secondsOfClick: 0.6f, stepsInFirstSecond: 2, fasterEachSecond: 1.2f, mostPerSecond: 4) };

    /// <summary>What the last click has brought.</summary>
    private readonly Label _gained = new() { Style = Text.Strong, Colour = Theme.Gold, Grow = 1, Smallest = 14, Active = false };

    private Clock _clock = null!;
    private double _gainSeenUntil;
    private CartChooser _chooser = null!;
    private CartWords _words = null!;
    private WorldNews _news = null!;
    private IReadOnlyList<Wish> _ranked = [];
    private BestBuy? _best;
    private long _seen = -1;
    private IReadOnlyList<CountryShopItemData> _reckoned = [];
    private double _gain;

    protected BestBuyButton()
    {
        _button.WritePrice = WritePriceAndGain;

        // Where it is worth its price, no other offer is gold.
        _button.Add(new Worth(() => _best is { } best && IsRecommended(best) ? double.PositiveInfinity : null));
        Gap = 12;
        Add(_gained);
        Add(_button);
        Add(new Every(0.25, Look) { LetsOthersComeFirst = true });
    }

    /// <summary>It has bought something.</summary>
    public event Action? OnBought;

    protected WorldSources World { get; private set; } = null!;

    protected bool HasManyCountries => World.Me.ColonizedCountriesKeys.Count + 1 >= CountriesToLookAfter;

    private BestBuy? BestNow => _chooser.Choose(_ranked, Worthwhile, Income, IsInOrder, UsualShare, IsOneStep);

    /// <summary>The news after which wishes and gains have to be worked out anew.</summary>
    protected abstract News OldAfter { get; }

    /// <inheritdoc cref="CartChooser.Choose"/>
    protected virtual double Worthwhile => 0;

    /// <inheritdoc cref="CartChooser.Choose"/>
    protected virtual double Income => 0;

    /// <summary>Whether its wishes are steps that build on each other. Else it sorts them.</summary>
    protected virtual bool IsInOrder => false;

    private void Construct(CartChooser chooser, CartWords words, WorldSources world, WorldNews news, Clock clock) =>
        (_chooser, _words, World, _news, _clock) = (chooser, words, world, news, clock);

    /// <inheritdoc cref="CartChooser.Choose"/>
    protected virtual bool IsOneStep => false;

    /// <summary>What one click would buy now.</summary>
    protected IReadOnlyList<CountryShopItemData> Chosen => _best?.Items ?? [];

    /// <summary>Call it when the screen shows another country.</summary>
    public void LookAnew()
    {
        _seen = -1;
        Choose();
    }

    double IPurchase.Purse => World.Purse;

    Offer IPurchase.Look(int count) => _best is { } best ? Offer.For(best.Price) : Offer.Highest;

    void IPurchase.Buy(int count)
    {
        var gain = _gain;
        if (_best is { } best && _words.Name(best.Items) is var bought && _chooser.Buy(best))
        {
            (_gained.Text, _gained.Active, _gainSeenUntil) = (TellsWhatItBought ? World.Say(Terms.JustBought, bought) + Text.Dot + WriteGain(gain) : WriteGain(gain), true, _clock.RealTime + SecondsToSeeGain);

            // There is no room for what both bring.
            if (TellsWhatItBought)
                _button.WritePrice = Money.Write;

            // What it brings may be no news before the next ship comes home.
            _seen = -1;
            OnBought?.Invoke();
        }

        Choose();
        _button.LetRead();
    }

    string IPurchase.Explain(int count) => _best is not { } best ? "" : string.Join(
        '\n', new[] { _words.List(best.Items), best.Items.Count > 1 ? World.Say(Terms.BestBuyKeepsReserve) : null, Remark }.Where(line => line is not null));

    /// <summary>Whether each click is followed by the names of what it has bought. For a moment they take the room of what the next things bring.</summary>
    protected virtual bool TellsWhatItBought => false;

    /// <summary>Where it would buy them, unless that is plain.</summary>
    protected virtual string? PlaceOf(IReadOnlyList<CountryShopItemData> items) => null;

    /// <summary>What else is to be known before a click.</summary>
    protected virtual string? Remark => null;

    /// <summary>Whether it is worth the room on its screen. Else it isn't seen.</summary>
    protected virtual bool IsWorthShowing(BestBuy best) => true;

    /// <summary>Whether the player does well to buy it. Else it is there for whoever wants it, but not in gold.</summary>
    protected virtual bool IsRecommended(BestBuy best) => true;

    /// <summary>All that may be bought. The gains must be comparable: all money, or all followers.</summary>
    protected abstract IEnumerable<Wish> FindWishes();

    protected abstract string WriteGain(double gain);

    /// <summary>What stands beside the price: all that one weighs before a click.</summary>
    protected virtual string WriteOffer(double price, double gain) => WriteGain(gain);

    /// <summary>What all of it brings together, where that isn't the sum.</summary>
    protected virtual double GainOf(IReadOnlyCollection<Wish> bought) => bought.Sum(wish => wish.Gain);

    private string WritePriceAndGain(double price) => Money.Write(price) + " · " + WriteOffer(price, _gain);

    private void Look()
    {
        if (_gained.Active && _clock.RealTime >= _gainSeenUntil)
            (_gained.Active, _button.WritePrice) = (false, WritePriceAndGain);

        if (_button.State is not (ControlState.Hovered or ControlState.Pressed))
        {
            Choose();
        }
        else if (_button.State == ControlState.Hovered && BestNow is { IsAffordable: true } now && now.Payback < ClearlyBetter * _best?.Payback)
        {
            // What is about to be clicked stays as it was read, unless there is money for something far better by now.
            Choose();
            _button.LetRead();
        }
    }

    private void Choose()
    {
        if (_news.CountOf(OldAfter) is var news && news != _seen)
            (_ranked, _seen, _reckoned) = (IsInOrder ? [.. FindWishes()] : _chooser.Rank(FindWishes()), news, []);

        _best = BestNow is { } best && IsWorthShowing(best) ? best : null;
        _button.Active = _best is not null;
        Reckon();
        _button.Purchase = this;
        _button.Verb = _best is null ? null
            : PlaceOf(_best.Items) is { } place ? World.Say(Terms.BuyBestIn, _words.Name(_best.Items), place)
            : World.Say(Terms.BuyBest, _words.Name(_best.Items));
    }

    /// <summary>Only for another choice than before: an empire buys hundreds of things at once.</summary>
    private void Reckon()
    {
        if (_best is not { } best || best.Items.SequenceEqual(_reckoned))
            return;

        _reckoned = best.Items;

        // Ten levels of the same thing are ten wishes, and maybe only one of them is bought.
        var left = best.Items.CountBy(item => item).ToDictionary();
        var bought = new List<Wish>(best.Items.Count);
        foreach (var wish in _ranked)
            if (left.GetValueOrDefault(wish.Item) is > 0 and var count)
            {
                left[wish.Item] = count - 1;
                bought.Add(wish);
            }

        _gain = GainOf(bought);
    }
}
