using Client.Advertising;
using Client.Screens.Managers;
using Client.Shell;
using Client.Views;
using Client.Views.Economy;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Values;
using Game.Configuration.Keys;
using Game.Economy.Boosts;
using Game.Rewards.Books;
using Game.Rewards.Managers;
using Game.Rewards.Offers;
using Game.Rewards.Tickets;

namespace Client.Screens.Shop;

/// <summary>Daily and weekly offers. From time to time a notice beside the map reminds of it.</summary>
public sealed partial class InAppShopScreen : ExtrasScreen
{
    /// <summary>Real seconds of doubled income.</summary>
    private const int SecondsOfDoubleIncome = 180;

    /// <summary>Seconds of income that are paid at once.</summary>
    private const int SecondsOfAdvance = 60;

    /// <summary>Books of each of the two daily offers.</summary>
    private const int BooksOfADay = 2;

    private readonly WeeklySupplyDropItemView _supplies = new();
    private readonly List<ShopItem> _items = [];
    private readonly Column _rows = new();
    private readonly Label _courierText = new() { Style = Text.Small, Grow = 1, Lines = 2 };
    private readonly Row _break = new() { Gap = 12, Active = false };
    [Service] private IIncomeBoostService _boosts;
    [Service] private ITicketsService _tickets;
    [Service] private IBooksService _books;
    [Service] private IManagerRewardService _managers;
    [Service] private IEntitlements _entitlements;
    [Service] private ILimitedOfferService _limited;
    [Service] private IAdsProvider _courier;
    private int _gifts;
    private int _nextFeatured;

    /// <summary>The free one of each day.</summary>
    public ShopItem? Ticket { get; private set; }

    /// <param name="isShowPopup">Whether it opens by itself, and says why.</param>
    public void Init(bool isShowPopup)
    {
        _break.Active = isShowPopup;
        Feature(isShowPopup ? FindNext() : null);
    }

    protected override Widget ComposeTab()
    {
        Sheet.AboutText.Term = Terms.NewEveryDay;
        Sheet.BesideTabs.Add(_break);
        _break.Add(new Label { Term = Terms.ShortBreak, Style = Text.Strong });

        // The shop opens by itself here, so the game stands still: the player must not lose a country behind it.
        _break.Add(new TimeHold());

        // It needs no courier, so it stands above the line about him.
        var books = new ShopItem(BooksPresenter.Sign, Terms.BooksOfLibrary, Terms.TeachManagers)
        {
            Grow = 0,
            Height = 92,
            Gain = () => Figures.Signed(BooksOfADay),
            TimeLeft = _books.GetDailyRewardRemainingTime,
            Take = () => _books.ClaimDailyReward(BooksOfADay),
        };
        _items.Add(books);
        AddItem(new ShopItem(new Picture("icons/profit"), Terms.DoubleIncomeName, Terms.DoubleIncomeAbout)
        {
            // The boost doesn't raise what loans take, so the gain isn't simply the income.
            Gain = () => Money.Signed(Money.Round(_boosts.GetMoneyFrom(100, SecondsOfDoubleIncome))),
            TimeLeft = _boosts.GetDailyRewardRemainingTime,
            Take = () => _boosts.ClaimDailyReward(SecondsOfDoubleIncome),
            Placement = "FreeIncomeBoostItemView",
        });
        AddItem(new ShopItem(Icons.Money, Terms.Advance, Terms.AdvanceAbout)
        {
            Gain = () => Money.Signed(Math.Floor(World.Me.Income * SecondsOfAdvance)),

            // Without an income, the daily gift would be worth nothing.
            IsThere = () => World.Me.Income > 0,
            TimeLeft = _boosts.GetDailyRewardRemainingTime,
            Take = () => _boosts.ClaimDailyInstantIncome(SecondsOfAdvance),
            Placement = "InstantIncomeBoostItemView",
        });
        AddItem(Ticket = new ShopItem(TicketIcon, Terms.Ticket, Terms.TicketAbout)
        {
            Gain = () => "+1",
            TimeLeft = _tickets.GetFreeTicketRemainingTime,
            Take = () => _tickets.AddFreeTickets(1),
            Placement = "FreeTicketItemView",
        });
        AddItem(new ShopItem(new Picture("icons/book-pile"), Terms.BooksByCourier, Terms.TeachManagers)
        {
            Gain = () => Figures.Signed(BooksOfADay),
            TimeLeft = _books.GetAdRewardRemainingTime,
            Take = () => _books.ClaimAdReward(BooksOfADay),
            Placement = "AdsBookInAppItemView",
        });
        _gifts = _items.Count;
        foreach (var offer in SpecialOffer.All)
            if (_entitlements.CanHave(offer.Key))
                AddItem(ComposeOffer(offer));

        (_rows.Grow, _rows.Height) = (1, 0);
        var offers = new Column
        {
            Children =
            [
                books,
                new Divider(),
                new Row
                {
                    Gap = 12,
                    Padding = new Edges(24, 14, 24, 8),
                    Children = [new Image { Picture = ShopItem.Courier, Width = 24, Height = 24, Tint = Theme.Gold }, _courierText],
                },
                _items.Count > _gifts ? new ScrollArea { Content = _rows, Grow = 1, Height = 0 } : _rows,
            ],
        };
        return new Row
        {
            Gap = 24,
            Across = Alignment.Fill,
            Children =
            [
                new FreeManagerChestInAppItemView { Width = 560 },
                new Column { Grow = 1, Gap = 20, Children = [_supplies, new Box { Style = BoxStyles.Row, Grow = 1, Children = [offers] }] },
            ],
        };
    }

    protected override void WhenCreated() => _supplies.Compose();

    protected override void Refresh()
    {
        _supplies.Refresh();
        _courierText.Text = _courier.SecondsOfRest > 0
            ? World.Say(Terms.CourierBack, Figures.Countdown(Math.Ceiling(_courier.SecondsOfRest)))
            : World.Say(Terms.CourierAbout);
        foreach (var item in _items)
            item.Refresh();
    }

    /// <summary>Offers that can't be granted, or that the player has, get no row.</summary>
    private ShopItem ComposeOffer(SpecialOffer offer) => new(offer.Icon, offer.NameTerm, offer.AboutTerm)
    {
        Gain = () => offer.Key == OfferKeys.Limited ? World.SaySpan(_limited.OfferTimeLeft) : "",
        TimeLeft = () => _managers.GetDailyPurchaseRemainingTime(offer.Key),
        Take = () => _entitlements.Ask(offer.Key),
        IsThere = () => !_entitlements.Held.Contains(offer.Key)
            && (offer.Key != OfferKeys.Limited || _limited.OfferTimeLeft > TimeSpan.Zero),
    };

    private void AddItem(ShopItem item)
    {
        if (_rows.Children.Count > 0)
            item.Add(new Divider { Anchors = Anchors.TopEdge, Floats = true });

        _items.Add(item);
        _rows.Add(item);
    }

    /// <summary>The next gift that can be taken, another one each time.</summary>
    private ShopItem? FindNext()
    {
        for (var i = 0; i < _gifts; i++)
        {
            var item = _items[_nextFeatured++ % _gifts];
            if (item.IsAvailable)
                return item;
        }

        return null;
    }

    private void Feature(ShopItem? featured)
    {
        foreach (var item in _items)
            item.IsFeatured = item == featured;
    }
}

/// <summary>Reminds of the shop after each half hour of play, if a gift can be taken.</summary>
public sealed partial class InAppShopTimerHandler : RepeatedOffer
{
    /// <summary>Seconds of game time from one reminder to the next.</summary>
    private const float ShopDisplayIntervalSeconds = 1800;

    [Service] private IIncomeBoostService _boosts;
    [Service] private ITicketsService _tickets;
    [Service] private IBooksService _books;
    [Service] private IManagerRewardService _managers;
    [Service] private IAdsProvider _courier;

    protected override float SecondsBetween => ShopDisplayIntervalSeconds;

    protected override bool IsTaken => false;

    /// <summary>Whether a free gift is left today, and the courier is there who fetches most of them.</summary>
    protected override bool CanBeTaken => _courier.SecondsOfRest <= 0
        && (_boosts.IsDailyRewardAvailable()
            || _tickets.IsFreeTicketAvailable()
            || _books.IsDailyRewardAvailable()
            || _managers.IsFreeChestAvailable());

    protected override bool WaitsForLessons => true;

    protected override (Picture Icon, string Title, string About) Notice => (new("icons/desk"), Terms.Extras, World.Say(Terms.ExtrasWait));

    protected override void Show(IGameplayScreensManager screens, bool isContinue) => screens.ShowInAppShopScreen(isShowPopup: true);
}
