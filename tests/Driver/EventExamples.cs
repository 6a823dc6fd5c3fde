using Client.Screens.Diplomacy;
using Foundation.Services;
using Game.Events.Countries;
using Game.Events.Policies;
using Game.Events.Story;
using Game.Texts;
using Game.World.Countries;

namespace Driver;

public static partial class Examples
{
    public static IReadOnlyList<FreedCountry> FreedCountries(Container services) =>
        [new("spain_country", 50), new("netherlands_country", 62.5f)];

    public static WorldCountryEventData WorldCountryEvent(Container services) => new()
    {
        EventKey = services.Get<IWorldCountriesEventsDataManager>().GetAllWorldCountriesEventsInfo()[0].Key,
        CountryOwnerKey = Foreign,
        PlayerOwnerKey = services.Get<IWorldCountriesManager>().GetCountryOwner(Foreign)!.Key,
        RewardRelations = 12,
        PriceForResolved = 80,
    };

    /// <summary>The longest ones.</summary>
    public static IReadOnlyList<WorldPoliceReportData> PolicyReports(Container services) =>
        [.. services.Get<IPoliciesDataManager>()
            .GetAllPoliciesCardsInfo()
            .Select(card => new WorldPoliceReportData(
                card.Key, string.Format(null, services.Get<IPoliciesLocalization>().GetPolicyReport(card.Key) ?? "", "12.34k", "2,345")))
            .OrderByDescending(report => report.ReportText.Length)
            .Take(3)];

    public static StorylineChapterData Chapter(Container services) => services.Get<IStorylineRemoteDataManager>().GetAllChapters()[1];

    /// <summary>One that takes money and goods.</summary>
    public static TimedEvent Day(Container services) =>
        services.Get<ITimedEventsDataService>().GetAllEvents().First(happening => happening.Income is { MoneyEffect: < 0, Resource: < 0 });
}
