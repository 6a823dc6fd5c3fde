using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Texts;
using Game.Rewards.Tickets;

namespace Client.Advertising;

/// <summary>Gives a reward for a ticket or, when the player has none, for watching something.</summary>
public sealed class RewardButton : Component
{
    private ITicketsService _tickets = null!;
    private IAdsProvider _ads = null!;
    private ITermTables _terms = null!;

    /// <summary>Tells whether the reward is earned.</summary>
    public event Action<bool>? OnRewardWatched;

    public required Button Button { get; init; }

    /// <summary>Where the player is asked.</summary>
    public required string Placement { get; init; }

    public bool CanUseTickets { get; init; } = true;

    /// <summary>Says below the caption of the button what it costs.</summary>
    public bool NamesPrice { get; init; }

    /// <summary>Is seen while a ticket would be spent.</summary>
    public Widget? TicketState { get; init; }

    /// <summary>Is seen otherwise.</summary>
    public Widget? DefaultState { get; init; }

    /// <summary>Whether the player could earn a reward now. What opens by itself must not promise one that he can't have.</summary>
    public static bool CanBeEarned(ITicketsService tickets, IAdsProvider ads) => tickets.HasTickets(1) || ads.SecondsOfRest <= 0;

    private bool CostsTicket => CanUseTickets && _tickets.HasTickets(1);

    public void Construct(ITicketsService tickets, IAdsProvider ads, ITermTables terms) => (_tickets, _ads, _terms) = (tickets, ads, terms);

    protected override void WhenCreated()
    {
        Button.OnClick += EarnReward;
        if (NamesPrice)
            Button.Add(new TextTooltip { Term = Terms.WhatTicketsAreFor });
    }

    protected override void WhenEnabled()
    {
        _tickets.OnTicketsChanged += ShowPrice;
        ShowPrice(0);
    }

    protected override void WhenDisabled() => _tickets.OnTicketsChanged -= ShowPrice;

    private void ShowPrice(int tickets)
    {
        TicketState?.Active = CostsTicket;
        DefaultState?.Active = !CostsTicket;
        if (!NamesPrice)
            return;

        var price = !CostsTicket ? Terms.ForPatience : _tickets.CurrentTickets > 1 ? Terms.ForTicket : Terms.ForLastTicket;
        Button.Note = string.Format(null, _terms.GetTranslation(price) ?? price, _tickets.CurrentTickets);
    }

    private void EarnReward()
    {
        if (CostsTicket)
            OnRewardWatched?.Invoke(_tickets.SpendTicket(1));
        else
            _ads.ShowReward(Placement, OnRewardWatched);
    }
}
