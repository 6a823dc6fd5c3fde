using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Game.Diplomacy;

namespace Client.Screens.World;

/// <summary>
/// Sends all free explorers on business to those who could be the next allies. As long as there is something to explore, it only offers what wins
/// an ally at once.
/// </summary>
public sealed class WinAlliesButton : SendAllButton<WayToAlly>
{
    protected override News OldAfter => News.Explorers | News.Explored | News.Owners | News.Relations;

    protected override IReadOnlyList<WayToAlly> FindJourneys()
    {
        var ways = World.Get<Peacemaker>().FindNextAllies();
        return PlayerFacts.KnowsAll.Read(World, World.Me) ? ways : ways.FindAll(way => way.IsEnough);
    }

    protected override void Start(WayToAlly journey) => World.Get<IBusinessMissionService>().StartBusinessMission(journey.CountryKey, journey.Explorers);

    protected override string Write(IReadOnlyList<WayToAlly> journeys) => journeys.Count(journey => journey.IsEnough) switch
    {
        0 => World.Say(Terms.Befriend, NameOf(journeys[0])),
        1 => World.Say(Terms.WinAlly, NameOf(journeys[0])),
        var allies => World.Say(Terms.WinAllies, Figures.Whole(allies)),
    };

    protected override string Explain(IReadOnlyList<WayToAlly> journeys) => World.Say(
        Terms.WinAlliesAbout, string.Join(", ", journeys.Select(journey => $"{NameOf(journey)} ({Figures.Whole(journey.Explorers)})")));

    private string? NameOf(WayToAlly journey) => World.Texts.GetCountryNameInText(journey.CountryKey);
}
