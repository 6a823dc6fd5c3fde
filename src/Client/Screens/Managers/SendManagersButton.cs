using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Game.Rewards.Managers;

namespace Client.Screens.Managers;

/// <summary>A manager, the country that he could work for, and what he would bring there.</summary>
public sealed record ManagerJourney(CountryManagerConfig Manager, string CountryKey, double Income);

/// <summary>
/// Sends all managers who have nothing to do to countries that have nobody, each to where he brings most. Whoever is good at war or faith waits for the
/// player: only he knows where he wants that.
/// </summary>
public sealed class SendManagersButton : SendAllButton<ManagerJourney>
{
    protected override News OldAfter => News.Managers | News.Owners;

    protected override IReadOnlyList<ManagerJourney> FindJourneys()
    {
        var free = World.Managers.ManagersWorldSaveDatas.Keys.Where(World.Managers.HasAvailableManager).ToDictionary(key => key, World.Managers.GetManagerAvailableCount);
        var empty = World.Me.GetAllCountriesKeys().Where(country => World.Managers.GetCountryManagerConfig(country) is null).ToHashSet();
        var all =
            from key in free.Keys
            let manager = World.Managers.GetManagerConfig(key)
            from country in empty
            let gain = World.Get<ICountryManagerGains>().GetGain(manager, World.Managers.GetManagerGlobalSaveData(key)!.CurrentUpgradeLevel, country)
            where gain is { Kind: CountryManagerGainKind.MoneyPerSecond or CountryManagerGainKind.MoneyPerFleet, Amount: > 0 }
            select new ManagerJourney(manager, country, gain.Kind == CountryManagerGainKind.MoneyPerSecond ? gain.Amount : 0);
        var best = new List<ManagerJourney>();
        foreach (var journey in all.OrderByDescending(journey => journey.Income))
            if (free[journey.Manager.Key] > 0 && empty.Remove(journey.CountryKey))
            {
                free[journey.Manager.Key]--;
                best.Add(journey);
            }

        return best;
    }

    protected override void Start(ManagerJourney journey) => World.Managers.AssignManagerToCountry(journey.Manager.Key, journey.CountryKey);

    protected override string Write(IReadOnlyList<ManagerJourney> journeys)
    {
        var sent = journeys is [var only]
            ? World.Say(Terms.SendManager, World.NameOf(only.Manager), World.Texts.GetCountryNameInText(only.CountryKey))
            : World.Say(Terms.SendManagers, Figures.Whole(journeys.Count));
        return journeys.Sum(journey => journey.Income) is > 0 and var income ? $"{sent} · {Money.PerSecond(income)}" : sent;
    }

    protected override string Explain(IReadOnlyList<ManagerJourney> journeys) =>
        string.Join('\n', journeys.Select(journey => $"{World.NameOf(journey.Manager)}: {World.Texts.GetCountryNameLocalization(journey.CountryKey)}"));
}
