using Client.Shell;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Game.Economy.Loans;

namespace Client.Hud;

/// <summary>Says below the player's money where his debt leads, and what helps. A click opens the bank.</summary>
public sealed class DebtCard : Component
{
    private readonly NoticeCard _card = new() { Width = 560, IconImage = { Picture = Icons.Money }, AboutText = { Lines = 0 }, Active = false };
    private WorldSources _world = null!;
    private ILoanDataManager _terms = null!;
    private IGameplayScreensManager _screens = null!;

    public void Construct(WorldSources world, ILoanDataManager terms, IGameplayScreensManager screens) =>
        (_world, _terms, _screens) = (world, terms, screens);

    public static Widget Compose()
    {
        var card = new DebtCard();
        return new Widget { Children = [card._card], Components = [card, new Every(0.5, card.Look)] };
    }

    protected override void WhenCreated()
    {
        _card.TitleText.Term = Terms.InDebt;
        _card.OnClick += () =>
        {
            if (_world.Countries.GetMyCountryGameData() is { } home)
                _screens.ShowCountryTab(home, CountryTab.Finances);
        };
    }

    private void Look()
    {
        _card.Active = _world.Me.Balance < 0;
        if (!_card.Active)
            return;

        _card.IsAlarm = true;
        var next = _world.Economy.GetDebtOutlook() switch
        {
            { IsRuin: true } end => _world.Say(Terms.RuinIn, Money.Write(_terms.GetSettingsData().LooseEdge), Figures.Clock(end.Seconds)) + " ",
            { } end => _world.Say(Terms.DebtEndsIn, Figures.Clock(end.Seconds)) + " ",
            null => "",
        };
        _card.AboutText.Text = next + _world.Say(Terms.DebtHelp);
    }
}
