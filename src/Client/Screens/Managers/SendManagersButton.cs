using Client.Screens.Buildings;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Foundation.Time;
using Game.Rewards.Managers;

namespace Client.Screens.Managers;

/// <summary>A manager, the country that he could work for, and what he would bring there.</summary>
/// <param name="Price">Of whoever has to be hired first.</param>
public sealed record ManagerJourney(CountryManagerConfig Manager, string CountryKey, double Income, double Price = 0)
{
    public double Payback => Price / Income;
}

/// <summary>
/// Sends all managers who have nothing to do to countries that have nobody, each to where he brings most. Then it hires others for all countries where
/// they soon earn what they cost. Whoever is good at war or faith waits for the player: only he knows where he wants that.
/// </summary>
public sealed class SendManagersButton : SendAllButton<ManagerJourney>
{
    protected override News OldAfter => News.Managers | News.Owners;

    protected override IReadOnlyList<ManagerJourney> FindJourneys()
    {
        var free = World.Managers.ManagersWorldSaveDatas.Keys.Where(World.Managers.HasAvailableManager).ToDictionary(key => key, World.Managers.GetManagerAvailableCount);
        var empty = World.Me.GetAllCountriesKeys().Where(country => World.Managers.GetCountryManagerConfig(country) is null).ToHashSet();
        var best = new List<ManagerJourney>();
        foreach (var journey in FindAll(free.Keys, empty).OrderByDescending(journey => journey.Income))
            if (free[journey.Manager.Key] > 0 && empty.Remove(journey.CountryKey))
            {
                free[journey.Manager.Key]--;
                best.Add(journey);
            }

        return best.Count > 0 ? best :
        [
            .. FindAll(World.Managers.ManagersWorldSaveDatas.Keys, empty)
                .Select(journey => journey with { Price = journey.Manager.PurchasePrice })
                .Where(journey => journey.Payback <= FactoryAdvisor.Worthwhile)
                .GroupBy(journey => journey.CountryKey, (_, choice) => choice.MaxBy(journey => journey.Income)!),
        ];
    }

    protected override void Start(ManagerJourney journey)
    {
        if (journey.Price > 0)
            World.Get<ICountryManagersShop>().PurchaseManager(journey.Manager.Key, 1).Forget();

        World.Managers.AssignManagerToCountry(journey.Manager.Key, journey.CountryKey);
    }

    protected override double PriceOf(IReadOnlyList<ManagerJourney> journeys) => journeys.Sum(journey => journey.Price);

    protected override string Write(IReadOnlyList<ManagerJourney> journeys)
    {
        var isHired = PriceOf(journeys) > 0;
        var sent = journeys is [var only]
            ? World.Say(isHired ? Terms.HireManagerFor : Terms.SendManager, World.NameOf(only.Manager), World.Texts.GetCountryNameInText(only.CountryKey))
            : World.Say(isHired ? Terms.HireManagers : Terms.SendManagers, Figures.Whole(journeys.Count));
        return journeys.Sum(journey => journey.Income) is > 0 and var income ? $"{sent} · {Money.PerSecond(income)}" : sent;
    }

    protected override string Explain(IReadOnlyList<ManagerJourney> journeys) =>
        string.Join('\n', journeys.GroupBy(journey => journey.Manager, (manager, sent) => $"{World.NameOf(manager)}: {NamePlaces([.. sent])}"));

    private string? NamePlaces(IReadOnlyList<ManagerJourney> journeys) => journeys is [var only]
        ? World.Texts.GetCountryNameLocalization(only.CountryKey)
        : World.Say(Terms.CountOfCountries, Figures.Whole(journeys.Count));

    private IEnumerable<ManagerJourney> FindAll(IEnumerable<string> managers, IEnumerable<string> countries) =>
        from key in managers
        let manager = World.Managers.GetManagerConfig(key)
        from country in countries
        let gain = World.Get<ICountryManagerGains>().GetGain(manager, World.Managers.GetManagerGlobalSaveData(key)!.CurrentUpgradeLevel, country)
        where gain is { Kind: CountryManagerGainKind.MoneyPerSecond or CountryManagerGainKind.MoneyPerFleet, Amount: > 0 }
        select new ManagerJourney(manager, country, gain.Kind == CountryManagerGainKind.MoneyPerSecond ? gain.Amount : 0);
}
