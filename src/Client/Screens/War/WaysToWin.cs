using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Sound;
using Engine.Widgets;
using Game.Economy.Shops;
using Game.Military.Armies;
using Game.Military.War;

namespace Client.Screens.War;

/// <summary>
/// How the player can still win a fight that he would lose: with more soldiers at once, or with better ones for good. He decides where he wants to
/// win, so each fight has its own offers.
/// </summary>
internal sealed class WaysToWin : Row
{
    /// <summary>What is learned stays, so it may cost so many times as much as soldiers who fall. Beyond that nobody would choose it.</summary>
    private const double MostForLasting = 4;

    private readonly PurchaseButton _more = new() { IsSecond = true, Height = 36, ClickSound = SoundId.ARMY_HIRE_SOLDIER_SFX };
    private readonly PurchaseButton _better = new() { IsSecond = true, Height = 36 };

    /// <summary>Or the player would look for the offers that the other fights have.</summary>
    private readonly Label _noRoom = new() { Term = Terms.NoRoomToWin, Style = Text.Small, Active = false };

    private MoreUnitsShopItemHandler _recruits = null!;
    private CountryShopCounter _counter = null!;
    private WorldSources _world = null!;
    private (CountriesBattleResultData Battle, Duel Duel)? _next;
    private bool _isLost;

    public WaysToWin()
    {
        (Gap, Along, Across, Height, Children) = (12, Alignment.Centre, Alignment.Start, 46, [_more, _better, _noRoom]);
        _more.OnOfferShown += Compare;
        _better.OnOfferShown += Compare;

        // The first fight comes before the services that know its prices.
        Add(new Every(0, Look));
    }

    public void Construct(MoreUnitsShopItemHandler recruits, CountryShopCounter counter, WorldSources world) =>
        (_recruits, _counter, _world) = (recruits, counter, world);

    public void Show(CountriesBattleResultData battle, Duel duel) => _next = (battle, duel);

    private void Look()
    {
        if (_next is not var (battle, duel))
            return;

        _next = null;
        _isLost = duel.Result == UnitBattleResult.Lose;
        if (_isLost)
            Sell(battle, duel);

        Compare();
    }

    private void Sell(CountriesBattleResultData battle, Duel duel)
    {
        var (home, target) = (battle.AttackCountryBattleResult.MainCountry.Key, battle.DefenceCountryBattleResult.MainCountry.Key);
        var soldiers = new MoreUnitsShopItemData(home, target, duel.ArmyKey);
        var recruits = _recruits.FindRecruits(soldiers) ?? [];
        Sell(_more, soldiers, _world.Say(Terms.SomeMore, Figures.Whole(recruits.Sum(kind => kind.Count))), _world.Say(
            Terms.MoreWin, string.Join(", ", recruits.Select(kind => $"{Figures.Whole(kind.Count)} {UnitFacts.Name.Read(_world, kind.Unit)}"))));
        Sell(_better, new BetterUnitsShopItemData(home, target, duel.ArmyKey), _world.Say(Terms.TrainBetter), _world.Say(Terms.BetterWin));
    }

    private void Sell(PurchaseButton button, CountryShopItemData item, string verb, string note)
    {
        button.Verb = verb;
        button.Purchase = new Noted(_counter.Sell(item), note);
        button.Refresh();
    }

    /// <summary>Their place stays, so that nothing moves below the mouse when a fight has turned.</summary>
    private void Compare()
    {
        var (more, better) = (_more.Offer, _better.Offer);
        _better.Active = _isLost && better.State == OfferState.Open && (more.State != OfferState.Open || better.Price <= MostForLasting * more.Price);
        _more.Active = _isLost && more.State == OfferState.Open;
        _noRoom.Active = _isLost && !_better.Active && !_more.Active;
    }

    /// <param name="Note">What it is good for, before the price is explained.</param>
    private sealed record Noted(IPurchase Purchase, string Note) : IPurchase
    {
        public double Purse => Purchase.Purse;

        public Offer Look(int count) => Purchase.Look(count);

        public void Buy(int count) => Purchase.Buy(count);

        public string Explain(int count) => $"{Note}\n{Purchase.Explain(count)}";
    }
}
