using Client.Views;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Numbers;
using Foundation.Values;
using Game.ComputerPlayers;
using Game.Configuration.Keys;
using Game.Economy.Money;
using Game.Economy.Prices;
using Game.Economy.Productions;
using Game.Economy.Shops;
using Game.Economy.Trading;
using Game.Rewards.Managers;
using Game.World.Buildings;
using Game.World.Countries;
using Game.World.Effects;

namespace Client.Screens.Buildings;

/// <summary>What can be bought next for a factory.</summary>
/// <param name="Track">What becomes better; none where the factory itself is built.</param>
/// <param name="Gain">Money per second.</param>
/// <param name="CanBePaid">Whether the player has the money for it now.</param>
public sealed record FactoryStep(
    IGameProductionBuildingData Factory, FactoryTrack? Track, CountryShopItemData Item, double Price, double Gain, bool CanBePaid)
{
    /// <summary>What is paid back soonest is the best. None, where nothing can be done.</summary>
    public static FactoryStep? BestOf(IEnumerable<FactoryStep?> steps) => steps.OfType<FactoryStep>().MaxBy(step => WorthOf(step.Track, step.Price, step.Gain));

    /// <summary>The more, the better: a new factory comes before all that makes others better. Of several, it's the one that pays itself back soonest.</summary>
    public static double WorthOf(FactoryTrack? track, double price, double gain) => (track is null ? 1e9 : 1) * gain / price;
}

/// <summary>Knows what makes a country earn more, and what of it is worth buying next where there is room for one offer only.</summary>
public sealed class FactoryAdvisor
{
    /// <summary>Every game is long enough for what pays back in a quarter of an hour.</summary>
    public const double Worthwhile = 900;

    /// <summary>What adds this part to the income is a decision of its own: the player makes it, and no button for many things at once.</summary>
    private const double GreatStep = 0.03;

    /// <summary>Seconds of the income. What costs less is no decision: in the first minutes everything is a great step.</summary>
    private const double PriceOfGreatStep = 20;

    /// <summary>What adds so much less can still be the best that a country has to offer.</summary>
    public const double NoticeableStep = 0.01;

    /// <summary>More would be a list to work through, and no choice.</summary>
    private const int MostGreatSteps = 3;

    /// <summary>What pays back so many times sooner than all great steps stands among them, if it is noticed at all.</summary>
    private const double FarSooner = 3;

    /// <summary>What pays back so many times later than the best thing at home can wait until that is bought.</summary>
    private const double MuchLater = 1.5;

    /// <summary>What the player raises at home for all who earn money far away.</summary>
    private static readonly string[] Travels = [UpgradeKeys.CountShips, UpgradeKeys.ShipsCapacity, UpgradeKeys.CountResearchers, UpgradeKeys.SpeedExploring];

    /// <summary>After these, something else may be the best.</summary>
    public const News OldAfter = News.Production | News.PublicBuildings | News.Incomes | News.Owners;

    private IWorldCountryShop _shop = null!;
    private ICountryManagerGains _gains = null!;
    private CartChooser _chooser = null!;
    private WorldSources _world = null!;
    private WorldNews _news = null!;

    /// <summary>What the things at home cost, and in how many seconds each pays back. The best comes first.</summary>
    private IReadOnlyList<(double Price, double Payback)> _atHome = [];
    private long _seen = -1;

    public void Construct(IWorldCountryShop shop, ICountryManagerGains gains, CartChooser chooser, WorldSources world, WorldNews news) =>
        (_shop, _gains, _chooser, _world, _news) = (shop, gains, chooser, world, news);

    /// <summary>Seconds. Nobody saves for what pays back later.</summary>
    private double LongestPayback => _world.Get<Bargains>().LongestPayback;

    /// <summary>Without loans: else everything would be a great step for whoever has borrowed a lot.</summary>
    private double Income => _world.Me.Income;

    private double BestPaybackAtHome
    {
        get
        {
            if (_news.CountOf(OldAfter) != _seen)
                RankAtHome();

            return _atHome is [var best, ..] ? best.Payback : double.PositiveInfinity;
        }
    }

    public static CountryShopItemData Building(IGameProductionBuildingData factory) =>
        new CountryProductionBuildingShopItemData(factory.CountryOwnerKey, factory.Key);

    public static CountryShopItemData NextLevel(IGameProductionBuildingData factory, FactoryTrack track) =>
        new CountryProductionUpgradeShopItemData(factory.CountryOwnerKey, factory.Key, track.KeyOf(factory));

    /// <summary>Whether something is worth its price there, and not much better bought at home first.</summary>
    /// <param name="gain">Money per second.</param>
    public bool PaysBackWell(string? countryKey, double price, double gain) =>
        countryKey == _world.Me.BaseCountryKey || price <= gain * Math.Min(Worthwhile, MuchLater * BestPaybackAtHome);

    /// <summary>Whether a player needs no plans to want it.</summary>
    public bool PaysBackSoon(Wish wish) => _shop.Look(wish.Item).Price <= wish.Gain * Worthwhile;

    /// <summary>
    /// Whether the player has money for it besides all that is much better at home. It waits until somebody has looked there: both at once would take
    /// longer than a frame.
    /// </summary>
    public bool IsAsGoodAsAtHome(BestBuy best) => _seen >= 0
        && _atHome.Where(thing => MuchLater * thing.Payback < best.Payback).Sum(thing => thing.Price) is var better
        && (better == 0 || better + best.Price <= _world.Purse);

    /// <summary>Gold tells from afar which steps are great ones.</summary>
    /// <param name="gain">Of what can be bought next for a factory.</param>
    /// <param name="next">None where nothing can.</param>
    public static Fact<IGameProductionBuildingData, Colour?> ColourOf(
        Figure<IGameProductionBuildingData> gain, Func<IGameProductionBuildingData, CountryShopItemData?> next) => new(
        "GreatStepColour",
        (world, factory) => next(factory) is { } item && world.Get<FactoryAdvisor>().IsGreatStep(new Wish(item, gain.Read(world, factory) ?? 0)) ? Theme.Gold : Theme.Good,
        gain.OldAfter);

    public bool IsGreatStep(Wish wish) => Income is var income
        && wish.Gain >= GreatStep * income
        && _shop.Look(wish.Item) is { State: OfferState.Open } offer
        && offer.Price >= PriceOfGreatStep * income;

    /// <summary>Why a gain is golden. None where it isn't.</summary>
    public string? SayIfGreat(Wish wish) =>
        IsGreatStep(wish) ? _world.Say(Terms.GreatStepAbout, Figures.Exact(Math.Round(100 * wish.Gain / _world.Economy.GetPlayerIncome(_world.Me), 1))) : null;

    /// <summary>What the player should look at in a country, since it would be felt everywhere. None where nothing would.</summary>
    public Wish? WorthALook(IGameCountryData country)
    {
        var least = (country.Key == _world.Me.BaseCountryKey ? GreatStep : NoticeableStep) * Income;
        return WishesFor(country)
            .Where(wish => wish.Gain >= least && _shop.Look(wish.Item) is { State: OfferState.Open } offer && offer.Price <= LongestPayback * wish.Gain)
            .MaxBy(wish => wish.Gain);
    }

    /// <summary>What the player could buy for the income of his home. What pays back soonest comes first.</summary>
    public IReadOnlyList<Wish> RankAtHome()
    {
        var ranked = _world.Countries.GetMyCountryGameData() is { } home ? _chooser.Rank(WishesFor(home)) : [];
        _atHome = [.. ranked.Select(wish => (_shop.Look(wish.Item).Price, PaybackOf(wish)))];
        _seen = _news.CountOf(OldAfter);
        return ranked;
    }

    /// <summary>
    /// What a full purse is for: the greatest steps of all at home, the cheapest first. Colonies hardly ever have one. As long as nothing is great, it's
    /// what pays back soonest.
    /// </summary>
    public IReadOnlyList<Wish> FindGreatSteps()
    {
        var good = RankAtHome().TakeWhile(wish => _shop.Look(wish.Item).Price <= LongestPayback * wish.Gain).ToList();
        var great = good.Where(IsGreatStep).OrderByDescending(wish => wish.Gain).ToList();
        var steps = (great.Count > 0 ? great : good).Take(MostGreatSteps).ToList();

        // Else he would believe that he has bought the best there is.
        if (good.Find(wish => wish.Gain >= NoticeableStep * Income) is { } best && !steps.Contains(best) && FarSooner * PaybackOf(best) <= steps.Min(PaybackOf))
            steps[^1] = best;

        return [.. steps.OrderBy(wish => _shop.Look(wish.Item).Price)];
    }

    private double PaybackOf(Wish wish) => _shop.Look(wish.Item).Price / wish.Gain;

    /// <summary>
    /// All that is worth buying for the income of a country: new factories, levels, banks and the like. Levels in a colony add next to nothing:
    /// they are there for whoever wants them.
    /// </summary>
    public IEnumerable<Wish> WishesFor(IGameCountryData country)
    {
        foreach (var factory in CountryFacts.AllFactories.Read(_world, country) ?? [])
        {
            if (!factory.IsBuilded)
                yield return new Wish(Building(factory), FactoryFacts.Income.Read(_world, factory) ?? 0);
            else if (!country.IsColony)
                foreach (var track in FactoryFacts.Tracks)
                    yield return new Wish(NextLevel(factory, track), track.Gain.Read(_world, factory) ?? 0);
        }

        foreach (var building in _world.Get<IWorldBuildingsManager>().GetMainCountryOwnerGameBuildingsData(country.Key))
            yield return new Wish(new CountryBuildingUpgradeShopItemData(country.Key, building.Key), MoneyOfNextLevel(building, country));
    }

    /// <summary>
    /// What things bring that are bought together. They raise each other: what a faster factory makes, a larger one makes more of, and the bank
    /// adds its share to both.
    /// </summary>
    public double GainOf(IReadOnlyCollection<Wish> bought)
    {
        var all = 0.0;
        foreach (var things in bought.GroupBy(wish => wish.Item.CountryKey))
        {
            var country = _world.Countries.GetCountryGameData(things.Key)!;
            var (made, ofLaboratories, ofBanks, ofVoyages) = (0.0, 0.0, 0.0, 0.0);
            foreach (var factory in things.Where(wish => wish.Item is CountryProductionUpgradeShopItemData).GroupBy(wish => ((CountryProductionUpgradeShopItemData)wish.Item).BuildingKey))
            {
                var now = FactoryFacts.Income.Read(_world, country.Productions!.Buildings.First(building => building.Key == factory.Key)) ?? 0;
                made += now * (factory.Aggregate(1.0, (growth, level) => growth * (1 + level.Gain / now)) - 1);
            }

            foreach (var (item, gain) in things)
            {
                if (item is CountryProductionBuildingShopItemData)
                    made += gain;
                else if (item is PlayerUpgradeShopItemData or CountryBuildingUpgradeShopItemData { BuildingKey: BuildingKeys.TradingCenter })
                    ofVoyages += gain;
                else if (item is CountryBuildingUpgradeShopItemData building && RaisesAll(building))
                    ofBanks += gain;
                else if (item is CountryBuildingUpgradeShopItemData)
                    ofLaboratories += gain;
            }

            if (ofLaboratories > 0)
                made += ofLaboratories * (1 + made / (CountryFacts.FactoriesIncome.Read(_world, country) ?? 1));

            all += ofVoyages;
            all += ofBanks > 0 ? made + ofBanks * (1 + made / IncomeOf(country)) : made;
        }

        return all;
    }

    /// <summary>Money per second, also where it comes home with the fleets.</summary>
    public double MoneyOfNextLevel(IGameBuildingData building, IGameCountryData country) => GainOfNextLevel(building, country) switch
    {
        { Kind: CountryManagerGainKind.MoneyPerSecond } gain => gain.Amount,
        { Kind: CountryManagerGainKind.MoneyPerFleet } gain => _world.Get<Voyages>().GetGain(gain.Amount),
        _ => 0,
    };

    /// <summary>The percent of the description in figures, which can be compared with what factories and other buildings bring.</summary>
    public CountryManagerGain? GainOfNextLevel(IGameBuildingData building, IGameCountryData country) =>
        BonusOfNextLevel(building) is { } bonus ? _gains.GetGain(bonus.TagsSet, bonus.Value, country.Key) : null;

    /// <returns>None when the factory is as good as it gets.</returns>
    public FactoryStep? NextFor(IGameProductionBuildingData factory) => factory.IsBuilded
        ? FactoryStep.BestOf(FactoryFacts.Tracks.Select(
            track => Look(factory, track, NextLevel(factory, track), track.Gain.Read(_world, factory) ?? 0)))
        : Look(factory, null, Building(factory), FactoryFacts.Income.Read(_world, factory) ?? 0);

    /// <summary>What the player can have now, and else what he may save for.</summary>
    public FactoryStep? NextIn(IGameCountryData country)
    {
        var steps = CountryFacts.AllFactories.Read(_world, country)?.Select(NextFor).OfType<FactoryStep>().ToList() ?? [];
        return FactoryStep.BestOf(steps.Where(step => step.CanBePaid)) ?? FactoryStep.BestOf(steps);
    }

    private ITagsFloatModificator? BonusOfNextLevel(IGameBuildingData building) => BuildingFacts.NextLevel.Read(_world, building)?.Effects
        .OfType<IModificatorsEffectData>()
        .SelectMany(effect => effect.Modificators)
        .FirstOrDefault(modifier => modifier.Type == FloatModificatorOperation.Multiply);

    /// <summary>Whether it raises the whole income of its country, and not only that of the factories.</summary>
    private bool RaisesAll(CountryBuildingUpgradeShopItemData item) =>
        _world.Get<IWorldBuildingsManager>().GetMainCountryOwnerGameBuildingsData(item.CountryKey).FirstOrDefault(building => building.Key == item.BuildingKey) is { } building
        && BonusOfNextLevel(building)?.TagsSet.SetEquals(TagSets.Income) == true;

    /// <summary>Without loans and the like: what a bank adds its share to.</summary>
    private double IncomeOf(IGameCountryData country) => _world.Earnings.GetGain(
        country.Key,
        (_world.Countries.IsCountryColonized(country.Key) ? _world.Countries.GetColonizedCountryIncome(country.Key) : _world.Countries.GetCountryIncome(country.Key)).TotalIncome);

    private FactoryStep? Look(IGameProductionBuildingData factory, FactoryTrack? track, CountryShopItemData item, double gain) =>
        _shop.Look(item) is { State: OfferState.Open } offer
            ? new FactoryStep(factory, track, item, offer.Price, gain, offer.Price <= _world.Purse)
            : null;
}
