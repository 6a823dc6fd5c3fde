using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Game.Configuration.Keys;
using Game.Economy.Shops;
using Game.Influence;
using Game.World.Countries;

namespace Client.Screens.Influence;

/// <summary>Buys temples and preachers where they win most followers: the next ones in all countries, or all that one country needs.</summary>
public sealed class BestFaithButton : BestBuyButton
{
    /// <summary>Seconds. Nobody buys a revolt for tomorrow.</summary>
    private const float LongestWait = 3600;

    private IWorldCountryShop _shop = null!;
    private IGameCountryData? _country;

    public void Construct(IWorldCountryShop shop) => _shop = shop;

    protected override News OldAfter => News.Followers | News.Owners;

    /// <summary>Without a temple, preachers win nobody.</summary>
    protected override bool IsInOrder => _country is not null;

    public static IEnumerable<Faith> FaithsOf(WorldSources world) =>
        world.Faith.GetAllPlayerSpheresOfInfluenceInWorld(world.Me.Key).Select(sphere => new Faith(sphere.CountryKey, sphere.OwnerKey));

    /// <summary>The next temple and the next preachers of each country.</summary>
    public static IEnumerable<Wish> NextLevels(WorldSources world) =>
        from faith in FaithsOf(world)
        from track in (string[])[UpgradeKeys.CountReligionBuildings, UpgradeKeys.SpreadingSpeedReligion]
        select new Wish(new CountrySphereOfInfluenceUpgradeShopItemData(faith.CountryKey, track), FaithFacts.AdvisedGain(track).Read(world, faith) ?? 0);

    public void Show(IGameCountryData country)
    {
        _country = country;
        LookAnew();
    }

    protected override IEnumerable<Wish> FindWishes() => _country is not { } one ? NextLevels(World)
        : !CountryFacts.IsMine.Read(World, one) && World.Get<FaithPlans>().FindForRevolt(one.Key) is { } plan ? LevelsOf(plan, one.Key)
        : AllLevels(one.Key);

    protected override bool IsWorthShowing(BestBuy best) => _country?.Key != World.Me.BaseCountryKey || HasManyCountries;

    protected override string WriteGain(double gain) => World.Say(Terms.MoreFollowers, Figures.Short(gain));

    /// <summary>Abroad, the country is what one pays for, and waits for. Others preach there, too: what looks quick at first may never be enough.</summary>
    protected override string WriteOffer(double price, double gain)
    {
        if (_country is not { } country || CountryFacts.IsMine.Read(World, country))
            return WriteGain(gain);

        var needed = (int)(InfluenceBenefitsView.RevoltShare(World, country.Key) * country.Population);
        var temples = CountTemples(Chosen);
        var seconds = World.Faith.GetSecondsUntilFollowers(country.Key, World.Me.Key, needed, temples, Chosen.Count - temples);
        return seconds is > 0 and < LongestWait ? World.Say(Terms.RevoltIn, Figures.Countdown(seconds.Value)) : WriteGain(gain);
    }

    /// <summary>
    /// No more than a revolt needs: the last temples are the dearest, and nobody would notice them. What wins most people for its price comes first,
    /// as not everybody can pay for all of it.
    /// </summary>
    private List<Wish> LevelsOf(FaithPlan plan, string countryKey)
    {
        List<CountryShopItemData> left =
        [
            .. Enumerable.Repeat(new CountrySphereOfInfluenceUpgradeShopItemData(countryKey, UpgradeKeys.CountReligionBuildings), plan.Temples),
            .. Enumerable.Repeat(new CountrySphereOfInfluenceUpgradeShopItemData(countryKey, UpgradeKeys.SpreadingSpeedReligion), plan.Preachers),
        ];
        List<CountryShopItemData> items = [];
        while (left.Distinct().MaxBy(item => (GainOf([.. items, item]) - GainOf(items)) / _shop.Look(item, items).Price) is { } best)
        {
            left.Remove(best);
            items.Add(best);
        }

        var gains = items.Select((_, i) => GainOf(items[..(i + 1)])).ToList();

        // One temple may be too weak against the others. Then only all of them together count.
        return gains is [0, .., var all]
            ? items.ConvertAll(item => new Wish(item, (double)all / items.Count))
            : [.. items.Select((item, i) => new Wish(item, Math.Max(gains[i] - (i > 0 ? gains[i - 1] : 0), 1)))];
    }

    /// <summary>Level after level, the best one first, until no more people would turn to the player.</summary>
    private List<Wish> AllLevels(string countryKey)
    {
        var (temple, preachers) = (new CountrySphereOfInfluenceUpgradeShopItemData(countryKey, UpgradeKeys.CountReligionBuildings), new CountrySphereOfInfluenceUpgradeShopItemData(countryKey, UpgradeKeys.SpreadingSpeedReligion));
        var bought = new List<CountryShopItemData>();
        var wishes = new List<Wish>();
        var growth = World.Faith.GetNewFollowersPerSecond(countryKey, World.Me.Key);
        while (FindBest() is { Count: > 0 } best)
        {
            growth += best.Gain;
            for (var i = 0; i < best.Count; i++)
            {
                bought.Add(best.Item);
                wishes.Add(new Wish(best.Item, (double)best.Gain / best.Count));
            }
        }

        return wishes;

        Step? FindBest() => new[] { FindStep(temple, bought), FindStep(preachers, bought) }
            .Where(step => FaithFacts.IsWorthAdvice(step.Gain, growth)).MinBy(step => step.Price / step.Gain);
    }

    /// <summary>One temple may be too weak against the others. Then it takes as many as win somebody.</summary>
    private Step FindStep(CountrySphereOfInfluenceUpgradeShopItemData item, List<CountryShopItemData> bought)
    {
        var (all, price) = (bought.ToList(), 0.0);
        while (_shop.Look(item, all) is { State: OfferState.Open } offer)
        {
            all.Add(item);
            price += offer.Price;
            if (GainOf(all) - GainOf(bought) is > 0 and var gain)
                return new Step(item, all.Count - bought.Count, price, gain);
        }

        return new Step(item, 0, double.PositiveInfinity, 1);
    }

    private int GainOf(List<CountryShopItemData> items)
    {
        var temples = CountTemples(items);
        return World.Faith.GetGainPerSecond(_country!.Key, World.Me.Key, temples, items.Count - temples);
    }

    private static int CountTemples(IEnumerable<CountryShopItemData> items) =>
        items.Count(item => item is CountrySphereOfInfluenceUpgradeShopItemData { UpgradeKey: UpgradeKeys.CountReligionBuildings });

    private sealed record Step(CountrySphereOfInfluenceUpgradeShopItemData Item, int Count, double Price, int Gain);
}
