using Client.Advertising;
using Client.Hud;
using Client.Shell;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Values;
using Game.Economy.Boosts;
using Game.Rewards.Tickets;

namespace Client.Screens.Shop;

/// <summary>Offers a higher income for a while, or for a while longer.</summary>
public sealed partial class IncomeBoostScreen() : RepeatedOfferScreen(Icons.Money, Terms.DoubleIncome, "income_boost")
{
    /// <summary>
    /// Percent by which the income rises. A few clicks earn a minute of income or more; with 100 percent, they would earn more than all
    /// trade.
    /// </summary>
    private const int PercentageReward = 30;

    /// <summary>Real seconds that the boost lasts.</summary>
    private const int SecondsOfReward = 180;

    [Service] private IIncomeBoostService _boosts;

    /// <param name="isContinue">True when the last boost has just ended, false when it is offered on its own.</param>
    public void Init(bool isContinue)
    {
        Card.TitleText.Term = isContinue ? Terms.BoostEnded : Terms.BoostOffer;

        Card.SentenceText.Text = Promise(isContinue ? Terms.BoostEndedText : Terms.BoostOfferText, World, _boosts);
    }

    /// <summary>
    /// Says how much it makes and for how long. It doesn't count for bonuses of missions and colonies, so the money is named and not a
    /// factor.
    /// </summary>
    internal static string Promise(string term, WorldSources world, IIncomeBoostService boosts) => world.Say(
        term, Money.WriteRoughly(boosts.GetMoneyFrom(PercentageReward, SecondsOfReward)), Figures.Whole(SecondsOfReward / 60));

    protected override void Give() => _boosts.ActivateIncomeBoostWithPercentage(PercentageReward, SecondsOfReward);
}

/// <summary>Offers a higher income from time to time, and whenever the last boost has ended.</summary>
public sealed partial class IncomeBoostHandler : RepeatedOffer
{
    [Service] private IIncomeBoostService _boosts;

    protected override float SecondsBetween => 360;

    protected override bool IsTaken => _boosts.IsActive;

    protected override (Picture Icon, string Title, string About) Notice =>
        (Icons.Money, Terms.BoostOffer, IncomeBoostScreen.Promise(Terms.BoostOfferAbout, World, _boosts));

    protected override void Show(IGameplayScreensManager screens, bool isContinue) => screens.ShowIncomeBoostScreen(isContinue);

    protected override void WhenCreated()
    {
        base.WhenCreated();
        _boosts.OnStateChanged += OfferMore;
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        _boosts.OnStateChanged -= OfferMore;
    }

    private void OfferMore(bool isActive)
    {
        if (!isActive)
            Offer(isContinue: true);
    }
}

/// <summary>Shows among the notices beside the map how much a boost brings, and for how long. A click extends it.</summary>
public sealed partial class IncomeBoostPanel : Component
{
    private readonly NoticeCard _card = new()
    {
        IconImage = { Picture = Icons.Money }, Bar = { Active = true }, ComesFirst = true, Active = false,
    };
    [Service] private IIncomeBoostService _boosts;
    [Service] private WorldSources _world;
    [Service] private IGameplayScreensManager _screens;
    [Service] private ITicketsService _tickets;
    [Service] private IAdsProvider _ads;
    [Service] private NotificationManager _notifications;
    private (int Seconds, int SecondsToNextEnd, int Percent) _shown;

    protected override void WhenCreated()
    {
        _card.OnClick += Extend;
        Owner.Add(_card);
    }

    protected override void WhenEnabled()
    {
        _boosts.OnTimeLeftUpdated += ShowTimeLeft;

        // It may have begun or ended while the player was on another screen, and in a pause no news of it come.
        var (left, share, percent) = _boosts.TimeLeft;
        _shown = default;
        ShowTimeLeft(left, share, percent);
    }

    protected override void WhenDisabled()
    {
        _boosts.OnTimeLeftUpdated -= ShowTimeLeft;
    }

    private void Extend()
    {
        // The game would stand still on a card that only says when the courier is back.
        if (RewardButton.CanBeEarned(_tickets, _ads))
            _screens.ShowIncomeBoostScreen(isContinue: false);
        else
            _notifications.ShowNotification(
                _world.Say(Terms.CourierBack, Figures.Countdown(_ads.SecondsOfRest)), isHiddenAfterwards: true);
    }

    private void ShowTimeLeft(TimeSpan left, float share, int percent)
    {
        var (nextEnd, ending) = _boosts.NextEnd;
        var now = ((int)Math.Ceiling(left.TotalSeconds), (int)Math.Ceiling(nextEnd.TotalSeconds), percent);
        if (now == _shown)
            return;

        _shown = now;
        _card.Active = left > TimeSpan.Zero;
        _card.Bar.Value = share;
        _card.TitleText.Text = _world.Say(Terms.BoostRunning, Money.PerSecond(_boosts.GetIncomeEndingWithin(double.PositiveInfinity)));

        // The time is that of the longest boost. Without a word, most of the income could end before it.
        var time = Figures.Clock(_shown.Seconds);
        _card.AboutText.Text = _shown.SecondsToNextEnd >= _shown.Seconds - 1
            ? time
            : _world.Say(Terms.BoostEndsInPart, time, Money.PerSecond(ending), Figures.Clock(_shown.SecondsToNextEnd));
    }
}
