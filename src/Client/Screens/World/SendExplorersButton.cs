using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Game.World.Countries;

namespace Client.Screens.World;

/// <summary>Sends all free explorers to the nearest countries that the player doesn't know yet. First of all he always needs one that he can win.</summary>
public sealed class SendExplorersButton : SendAllButton<IGameCountryData>
{
    /// <summary>Whoever is no more than so many times as strong falls to a few more soldiers. Every game begins with such a country nearby.</summary>
    private const float MostTimesStronger = 2.5f;

    /// <summary>No country ever moves.</summary>
    private List<string>? _fromNearToFar;

    /// <summary>The nearest that he can win.</summary>
    private string? _first;

    protected override News OldAfter => News.Explorers | News.Explored | News.Owners;

    /// <summary>Only to where a mission waits for them, also where the button can't be seen.</summary>
    public void SendForMissions()
    {
        if (World.Explorers.GetFreeExplorersCount() < 1)
            return;

        foreach (var country in QuestFacts.ToExplore.Read(World, World.Me) ?? [])
            if (World.Exploration.IsPlayerCanExploringCountry(country.Key))
                Start(country);
    }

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
        _first = _fromNearToFar.Find(key => !World.Me.IsPlayerCountry(key) && IsWeak(key));
        return
        [
            .. _fromNearToFar
                .OrderByDescending(key => key == _first)
                .Where(key => !World.Me.IsPlayerCountry(key) && World.Exploration.IsPlayerCanExploringCountry(key))
                .Take(free)
                .Select(World.Countries.GetCountryGameData)
                .OfType<IGameCountryData>(),
        ];
    }

    private bool IsWeak(string key) =>
        World.Countries.GetCountryGameData(key)?.GetCurrentCountryBaseArmiesPower() < MostTimesStronger * World.Countries.GetMyCountryGameData()?.GetCurrentCountryBaseArmiesPower();

    protected override void Start(IGameCountryData journey) => World.Exploration.StartPlayerExploringCountry(journey.Key);

    protected override string Write(IReadOnlyList<IGameCountryData> journeys) => journeys.Count == 1
        ? World.Say(Terms.ExploreOne, CountryFacts.NameInText.Read(World, journeys[0]))
        : World.Say(Terms.ExploreNearest, Figures.Whole(journeys.Count));

    /// <summary>Else he would wonder why it isn't the country next door.</summary>
    protected override string Note(IReadOnlyList<IGameCountryData> journeys) =>
        journeys is [var only] && only.Key == _first ? World.Say(Terms.WeakestNearby) : "";

    protected override string Explain(IReadOnlyList<IGameCountryData> journeys) =>
        journeys.Count == 1 ? "" : string.Join(", ", journeys.Select(country => CountryFacts.Name.Read(World, country)));
}
