using Client.Shell;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Game.ComputerPlayers;
using Game.Economy.Shops;
using Game.Military.Armies;
using Game.World.Countries;

namespace Client.Screens.War;

/// <summary>
/// Answers somebody with a war. Who is too weak at home hires there first, with the same click. Where beds are missing, the next screen knows a way.
/// </summary>
public sealed class StrikeAnswer : Component
{
    /// <summary>The soldiers who are missing at home. None where there are enough.</summary>
    private readonly Deal _soldiers = new();

    private WorldSources _world = null!;
    private CountryShopCounter _counter = null!;
    private IGameplayScreensManager _screens = null!;
    private IGameCountryData _target = null!;

    public Button Button { get; } = new() { Look = ButtonLook.Answer };

    /// <summary>Whether the player knows how strong they are.</summary>
    public bool IsKnown { get; private set; }

    /// <summary>What is missing for it. Endless where no money helps.</summary>
    public double Price { get; private set; }

    public void Construct(WorldSources world, CountryShopCounter counter, IGameplayScreensManager screens) => (_world, _counter, _screens) = (world, counter, screens);

    public void Show(IGameCountryData target)
    {
        (_target, IsKnown) = (target, CountryFacts.IsKnown.Read(_world, target));
        Price = IsKnown ? _world.Get<Bargains>().GetPrice(target.Key) : double.PositiveInfinity;
        _soldiers.Purchase = Price > 0 && double.IsFinite(Price) ? _counter.Sell(new DefenceShopItemData(_world.Me.BaseCountryKey, target.Key, StrikesFirst: true)) : null;
        _soldiers.Look();
        if (_soldiers.Purchase is not null && _soldiers.Offer.State == OfferState.Open)
            Price = _soldiers.Offer.Price;

        Button.Interactable = IsKnown && Price <= _counter.Purse;
        Button.Note = !IsKnown ? _world.Say(Terms.Unexplored)
            : Price == 0 ? _world.Say(Terms.ForecastWin)
            : double.IsFinite(Price) ? Money.Write(Price)
            : _world.Say(Terms.ForecastLose);
    }

    /// <summary>Pays for the soldiers, and leads to the war.</summary>
    public void Begin()
    {
        if (_soldiers.Purchase is not null && _soldiers.Offer.State == OfferState.Open && !_soldiers.TryBuy())
            return;

        if (_world.Countries.GetMyCountryGameData() is { } home)
            _screens.ShowCountryPreWarScreen(home, _target);
    }
}
