using Client.Screens.Buildings;
using Client.Shell;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Game.Economy.Loans;
using Game.Economy.Money;
using Game.Economy.Shops;
using Game.World.Countries;

namespace Client.Hud;

/// <summary>Says below the player's money where his debt leads, and has a button for what helps. A click beside it opens the bank.</summary>
public sealed class DebtCard : Component
{
    /// <summary>Nobody borrows for a debt that his income pays off so soon.</summary>
    private const double SecondsToWait = 60;

    /// <summary>It begins beside the ways into the country, which reach up to it.</summary>
    private const float Left = 74;

    private readonly NoticeCard _card = new() { Width = 940, IconImage = { Picture = Icons.Money }, AboutText = { Lines = 0 }, Active = false };
    private readonly TimeToRead _timeToRead = new();
    private readonly Button _help = new() { Look = ButtonLook.Primary };
    private WorldSources _world = null!;
    private ILoanDataManager _terms = null!;
    private FactoryAdvisor _advisor = null!;
    private IWorldCountryShop _shop = null!;
    private IGameplayScreensManager _screens = null!;
    private bool _canBuild;

    public void Construct(WorldSources world, ILoanDataManager terms, FactoryAdvisor advisor, IWorldCountryShop shop, IGameplayScreensManager screens) =>
        (_world, _terms, _advisor, _shop, _screens) = (world, terms, advisor, shop, screens);

    public static Widget Compose()
    {
        var card = new DebtCard();
        return new Widget { Margin = new Edges(Left, 0, 0, 0), Children = [card._card], Components = [card, new Every(0.5, card.Look)] };
    }

    protected override void WhenCreated()
    {
        _card.TitleText.Term = Terms.InDebt;
        _card.Content.Add(_help);
        _card.OnClick += () => Open(CountryTab.Finances);
        _help.Add(_timeToRead);
        _help.OnClick += Help;
    }

    private void Look()
    {
        _card.Active = _world.Me.Balance < 0;
        if (!_card.Active || _world.Countries.GetMyCountryGameData() is not { } home)
            return;

        _card.IsAlarm = true;
        var outlook = _world.Economy.GetDebtOutlook();
        var next = outlook switch
        {
            { IsRuin: true } end => _world.Say(Terms.RuinIn, Money.Write(_terms.GetSettingsData().LooseEdge), Figures.Clock(end.Seconds)) + " ",
            { } end => _world.Say(Terms.DebtEndsIn, Figures.Clock(end.Seconds)) + " ",
            null => "",
        };
        _help.Active = outlook is not { IsRuin: false, Seconds: < SecondsToWait };
        if (_canBuild != CanBuildWithLoan(home))
        {
            _canBuild = !_canBuild;
            _timeToRead.Begin();
        }

        _help.Caption = (_canBuild ? BankFacts.HelpInDebt.Read(_world, _world.Me) : null) ?? _world.Say(Terms.Trade);
        _card.AboutText.Text = next + (_help.Active ? _world.Say(_canBuild ? Terms.LoanHelpsInDebt : Terms.TradeHelpsInDebt) : "");
    }

    /// <summary>Whether what is left of the loan builds something that earns more than the bank takes for it.</summary>
    private bool CanBuildWithLoan(IGameCountryData home)
    {
        var (left, rate) = (_world.Bank.GetHelpInDebt() + _world.Me.Balance, _world.Bank.GetHelpReturnPerSecond());
        return _advisor.WishesFor(home).Any(wish => _shop.Look(wish.Item) is { State: OfferState.Open } offer && offer.Price <= left && wish.Gain > offer.Price * rate);
    }

    private void Help()
    {
        if (_canBuild)
            _world.Bank.TakeHelpInDebt();

        Open(_canBuild ? CountryTab.Production : CountryTab.Trade);
    }

    private void Open(CountryTab tab)
    {
        if (_world.Countries.GetMyCountryGameData() is { } home)
            _screens.ShowCountryTab(home, tab);
    }
}
