using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Game.Economy.Shops;
using Game.World.Countries;

namespace Client.Screens.Buildings;

/// <summary>Buys factories, levels and banks that let the player earn more, in all of his countries or in one.</summary>
public sealed class BestIncomeButton : BestBuyButton
{
    private FactoryAdvisor _advisor = null!;
    private IGameCountryData? _country;

    public void Construct(FactoryAdvisor advisor) => _advisor = advisor;

    protected override News OldAfter => News.Production | News.PublicBuildings | News.Incomes | News.Owners;

    /// <summary>Every game is long enough for what pays back in a quarter of an hour.</summary>
    protected override double Worthwhile => 900;

    protected override double Income => World.Me.Income;

    public void Show(IGameCountryData country)
    {
        _country = country;
        LookAnew();
    }

    protected override IEnumerable<Wish> FindWishes() =>
        _country is { } one ? _advisor.WishesFor(one) : PlayerFacts.AllCountries.Read(World, World.Me)!.Countries.SelectMany(_advisor.WishesFor);

    protected override double GainOf(IEnumerable<Wish> bought) => _advisor.GainOf(bought);

    protected override string WriteGain(double gain) => Money.PerSecond(gain);
}
