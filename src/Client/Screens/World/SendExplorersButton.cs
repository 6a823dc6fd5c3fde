using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Game.World.Countries;

namespace Client.Screens.World;

/// <summary>Sends all free explorers to the nearest countries that the player doesn't know yet.</summary>
public sealed class SendExplorersButton : SendAllButton<IGameCountryData>
{
    /// <summary>No country ever moves.</summary>
    private List<string>? _fromNearToFar;

    protected override News OldAfter => News.Explorers | News.Explored | News.Owners;

    protected override IReadOnlyList<IGameCountryData> FindJourneys()
    {
        var free = World.Explorers.GetFreeExplorersCount();
        if (free < 1)
            return [];

        _fromNearToFar ??=
        [
            .. from country in World.Countries.GetAllWorldCountriesData()
               where country.Key != World.Me.BaseCountryKey
               let journey = World.Exploration.GenerateExploringCountry(country.Key)
               where journey is not null
               orderby journey.Distance
               select country.Key,
        ];
        return
        [
            .. _fromNearToFar
                .Where(key => !World.Me.IsPlayerCountry(key) && World.Exploration.IsPlayerCanExploringCountry(key))
                .Take(free)
                .Select(World.Countries.GetCountryGameData)
                .OfType<IGameCountryData>(),
        ];
    }

    protected override void Start(IGameCountryData journey) => World.Exploration.StartPlayerExploringCountry(journey.Key);

    protected override string Write(IReadOnlyList<IGameCountryData> journeys) => journeys.Count == 1
        ? World.Say(Terms.ExploreOne, CountryFacts.NameInText.Read(World, journeys[0]))
        : World.Say(Terms.ExploreNearest, Figures.Whole(journeys.Count));

    protected override string Explain(IReadOnlyList<IGameCountryData> journeys) =>
        journeys.Count == 1 ? "" : string.Join(", ", journeys.Select(country => CountryFacts.Name.Read(World, country)));
}
