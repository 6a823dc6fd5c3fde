using Client.Views;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Services;
using Foundation.Texts;
using Game.Progress.Tutorial;
using Game.Rewards.Tickets;

namespace Client.Advertising;

/// <summary>
/// Gives a reward for a ticket, which the player knows as a decree, or by a courier when he has none. A button that names its price is
/// closed while the courier rests, and says how long the player would have to wait for him; a small one says so at a click.
/// </summary>
public sealed partial class RewardButton : Component
{
    [Service] private ITicketsService _tickets;
    [Service] private IAdsProvider _ads;
    [Service] private ITermTables _terms;
    [Service] private ITutorialService _tutorial;
    private (bool IsOffered, bool CostsTicket, int Tickets, double Seconds, bool IsResting) _shown = (false, false, -1, 0, false);

    /// <summary>Tells whether the reward is earned.</summary>
    public event Action<bool>? OnRewardWatched;

    public required Button Button { get; init; }

    /// <summary>Where the player is asked.</summary>
    public required string Placement { get; init; }

    public bool CanUseTickets { get; init; } = true;

    /// <summary>Whether the price stands below the caption of the button.</summary>
    public bool NamesPrice { get; init; }

    /// <summary>
    /// Whether there is anything to earn. If not, clicks on the button have another meaning. The button itself is opened and closed by its
    /// price, too.
    /// </summary>
    public bool IsOffered { get; set; } = true;

    /// <summary>
    /// For a card that stops the game: the courier goes even while he should rest. Otherwise the best move would be to leave the desk until
    /// he is back. Not for what the player could have again and again.
    /// </summary>
    public bool IsNowOrNever { get; init; }

    /// <summary>The ticket is only paid at <see cref="Pay"/>: until then the player may still change his mind.</summary>
    public bool IsPaidLater { get; init; }

    /// <summary>Whether he has the reward, but hasn't paid for it yet.</summary>
    public bool IsOwed { get; private set; }

    /// <summary>Until the player can earn it again; 0 when that is now, or when he has a ticket.</summary>
    public double SecondsOfRest => CostsTicket || IsNowOrNever ? 0 : Math.Ceiling(_ads.SecondsOfRest);

    /// <summary>Is seen while a ticket would be spent.</summary>
    public Widget? TicketState { get; init; }

    /// <summary>Is seen otherwise.</summary>
    public Widget? DefaultState { get; init; }

    /// <summary>Whether the player could earn a reward now. Offers that open by themselves ask it first.</summary>
    public static bool CanBeEarned(ITicketsService tickets, IAdsProvider ads) => tickets.HasTickets(1) || ads.SecondsOfRest <= 0;

    /// <summary>
    /// Says what a decree and the courier are. Cards that open early show it until the lesson about them is over.
    /// </summary>
    public Label AboutText { get; } = new()
    {
        Term = Terms.WhatTicketsAreFor, Style = Text.Muted, Lines = 0, Margin = new Edges(0, 18, 0, 0), Active = false,
    };

    private bool CostsTicket => CanUseTickets && _tickets.HasTickets(1);

    protected override void WhenCreated()
    {
        Button.OnClick += EarnReward;
        if (NamesPrice)
            Button.Add(new TextTooltip { Ask = () => Say(Terms.WhatTicketsAreFor) });
    }

    public void Pay()
    {
        if (IsOwed)
            _tickets.SpendTicket(1);

        IsOwed = false;
    }

    /// <summary>The player has given the reward back.</summary>
    public void CallOff() => IsOwed = false;

    protected override void WhenEnabled()
    {
        AboutText.Active = _tutorial.IsNeedToShowTutorial(TutorialType.Trade);
        ShowPrice();
    }

    protected override void WhenDisabled() => AboutText.Active = false;

    protected override void EachFrame() => ShowPrice();

    private void ShowPrice()
    {
        var costsTicket = CostsTicket;
        var now = (IsOffered, costsTicket, _tickets.CurrentTickets, SecondsOfRest, IsResting: _ads.SecondsOfRest > 0);
        if (now == _shown)
            return;

        _shown = now;
        TicketState?.Active = costsTicket;
        DefaultState?.Active = !costsTicket;
        if (!NamesPrice)
            return;

        Button.Interactable = IsOffered && now.SecondsOfRest <= 0;
        Button.Note = now.SecondsOfRest > 0 ? Say(Terms.WaitForCourier, Figures.Countdown(now.SecondsOfRest))
            : !costsTicket ? Say(now.IsResting ? Terms.CourierGetsUp : Terms.ByCourier)
            : Say(now.CurrentTickets > 1 ? Terms.ForTicket : Terms.ForLastTicket, now.CurrentTickets);
    }

    private string Say(string term, params ReadOnlySpan<object?> values) =>
        string.Format(null, _terms.GetTranslation(term) ?? term, values);

    private void EarnReward()
    {
        if (!IsOffered)
            return;

        if (!CostsTicket)
            _ads.ShowReward(Placement, OnRewardWatched, IsNowOrNever);
        else if (IsPaidLater)
            OnRewardWatched?.Invoke(IsOwed = true);
        else
            OnRewardWatched?.Invoke(_tickets.SpendTicket(1));
    }
}
