using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Game.Economy.Shops;
using Game.World.Countries;

namespace Client.Screens.Buildings;

/// <summary>
/// Buys factories, levels and banks that let the player earn more, in one country or in all that he has won. In one it offers the best there is. For all at
/// once it leaves out his home: what that becomes is his own decision.
/// </summary>
public sealed class BestIncomeButton : BestBuyButton
{
    private FactoryAdvisor _advisor = null!;
    private IGameCountryData? _country;

    /// <summary>Where the player hasn't come to build: it offers only what he can pay, and what is no worse than what he could build at home.</summary>
    public bool IsPicky { get; init; }

    public void Construct(FactoryAdvisor advisor) => _advisor = advisor;

    protected override News OldAfter => FactoryAdvisor.OldAfter;

    protected override double Worthwhile => FactoryAdvisor.Worthwhile;

    protected override double Income => World.Me.Income;

    /// <summary>An empire has hundreds of places for factories: nobody wants to click for each twentieth of his income.</summary>
    protected override bool IsOneStep => _country is not null;

    public void Show(IGameCountryData country)
    {
        _country = country;
        LookAnew();
    }

    protected override bool TellsWhatItBought => true;

    protected override string? PlaceOf(IReadOnlyList<CountryShopItemData> items) => _country is not null && !IsPicky ? null
        : items.Select(item => item.CountryKey).Distinct().ToList() is [var only] ? World.Texts.GetCountryNameInText(only)
        : World.Say(Terms.CountOfCountries, Figures.Whole(items.DistinctBy(item => item.CountryKey).Count()));

    protected override string? Remark => _country is null ? World.Say(Terms.LeftToYou) : null;

    protected override IEnumerable<Wish> FindWishes() => _country is { } one
        ? _advisor.WishesFor(one)
        : PlayerFacts.AllCountries.Read(World, World.Me)!.Countries.Where(static country => country.IsColony).SelectMany(_advisor.WishesFor).Where(_advisor.PaysBackSoon);

    protected override bool IsWorthShowing(BestBuy best) =>
        IsPicky ? best.IsAffordable && IsRecommended(best)

        // Beside it the player reads what his home could have for the same money, and would wonder whom to believe.
        : _country is null ? _advisor.IsAsGoodAsAtHome(best)
        : _country.Key != World.Me.BaseCountryKey || HasManyCountries;

    /// <summary>Not for all countries at once: whether he wants money, soldiers or land, the player decides himself.</summary>
    protected override bool IsRecommended(BestBuy best) => _country is not null && _advisor.PaysBackWell(_country.Key, best.Price, best.Gain);

    protected override double GainOf(IReadOnlyCollection<Wish> bought) => _advisor.GainOf(bought);

    protected override string WriteGain(double gain) => Money.PerSecond(gain);

    protected override string WriteOffer(double price, double gain) => WriteOffer(World, price, gain);

    /// <summary>+3.2% · earned back in 7 min</summary>
    internal static string WriteOffer(WorldSources world, double price, double gain)
    {
        // Right after a purchase, the player's record doesn't know yet what it brings.
        var income = world.Economy.GetPlayerIncome(world.Me);
        return (income > 0 ? $"{Figures.Signed(100 * gain / income, decimals: 1)}%" : Money.PerSecond(gain))
            + " · " + world.Say(Terms.EarnedBackIn, Figures.Whole(Math.Ceiling(price / gain / 60)));
    }
}
