using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Game.Diplomacy;

namespace Client.Screens.World;

/// <summary>
/// Sends all free explorers on business to those who could be the next allies. As long as there is something to explore, it only offers what wins
/// an ally at once. Where explorers leave by themselves, it stands for the next ally alone: that step is up to the player.
/// </summary>
public sealed class WinAlliesButton : SendAllButton<WayToAlly>
{
    protected override News OldAfter => News.Explorers | News.Explored | News.Owners | News.Relations;

    protected override IReadOnlyList<WayToAlly> FindJourneys()
    {
        var peace = World.Get<Peacemaker>();
        if (World.Explorers.GoOnByThemselves)
            return peace.FindNextAlly() is { } next ? [next] : [];

        var ways = peace.FindNextAllies();
        return PlayerFacts.KnowsAll.Read(World, World.Me) ? ways : ways.FindAll(way => way.IsEnough);
    }

    protected override void Start(WayToAlly journey) => World.Get<Peacemaker>().Visit(journey);

    protected override string Write(IReadOnlyList<WayToAlly> journeys) => journeys.Count(journey => journey.IsEnough) switch
    {
        0 => World.Say(Terms.Befriend, NameOf(journeys[0])),
        1 => World.Say(Terms.WinAlly, NameOf(journeys[0])),
        var allies => World.Say(Terms.WinAllies, Figures.Whole(allies)),
    };

    /// <summary>3 explorers · 2:15</summary>
    protected override string Note(IReadOnlyList<WayToAlly> journeys) =>
        $"{World.Say(Terms.PeaceTakes, Figures.Whole(journeys.Sum(journey => journey.Explorers)))} · {Figures.Countdown(World.MissionsAbroad.GetTimeForMission() / World.Exploration.GetCurrentResearchersExploringSpeed())}";

    protected override string Explain(IReadOnlyList<WayToAlly> journeys) => World.Say(
        Terms.WinAlliesAbout, string.Join(", ", journeys.Select(journey => $"{NameOf(journey)} ({Figures.Whole(journey.Explorers)})")));

    private string? NameOf(WayToAlly journey) => World.Texts.GetCountryNameInText(journey.CountryKey);
}
