using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Game.Economy.Shops;
using Game.World.Countries;

namespace Client.Screens.Buildings;

/// <summary>Buys factories, levels and banks that let the player earn more, in all of his countries or in one.</summary>
public sealed class BestIncomeButton : BestBuyButton
{
    /// <summary>What pays back so many times later than the best thing at home can wait until that is bought.</summary>
    private const double MuchLater = 1.5;

    private FactoryAdvisor _advisor = null!;
    private CartChooser _chooser = null!;
    private IGameCountryData? _country;

    /// <summary>Where the player hasn't come to build: it offers only what he can pay, and what is no worse than what he could build at home.</summary>
    public bool IsPicky { get; init; }

    public void Construct(FactoryAdvisor advisor, CartChooser chooser) => (_advisor, _chooser) = (advisor, chooser);

    protected override News OldAfter => News.Production | News.PublicBuildings | News.Incomes | News.Owners;

    /// <summary>Every game is long enough for what pays back in a quarter of an hour.</summary>
    protected override double Worthwhile => 900;

    protected override double Income => World.Me.Income;

    private double PaybackAtHome =>
        World.Countries.GetMyCountryGameData() is { } home && _chooser.Choose(_chooser.Rank(_advisor.WishesFor(home))) is { } best ? best.Payback : double.PositiveInfinity;

    public void Show(IGameCountryData country)
    {
        _country = country;
        LookAnew();
    }

    protected override IEnumerable<Wish> FindWishes() =>
        _country is { } one ? _advisor.WishesFor(one) : PlayerFacts.AllCountries.Read(World, World.Me)!.Countries.SelectMany(_advisor.WishesFor);

    protected override bool IsWorthShowing(BestBuy best) =>
        IsPicky ? best.IsAffordable && best.Payback <= Math.Min(Worthwhile, MuchLater * PaybackAtHome)
        : _country?.Key != World.Me.BaseCountryKey || HasManyCountries;

    protected override double GainOf(IEnumerable<Wish> bought) => _advisor.GainOf(bought);

    protected override string WriteGain(double gain) => Money.PerSecond(gain);
}
