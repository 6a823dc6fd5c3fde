using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Game.Economy.Trading;

namespace Client.Screens.Trade;

/// <summary>Sends all free fleets to where they earn most now.</summary>
public sealed class SendFleetsButton : SendAllButton<TradingMissionData>
{
    protected override News OldAfter => News.Trade | News.Resources | News.Relations | News.Science;

    protected override IReadOnlyList<TradingMissionData> FindJourneys() => TradingMissionFacts.BestForFreeFleets(World);

    protected override void Start(TradingMissionData journey) => World.Trade.StartMission(journey);

    protected override string Write(IReadOnlyList<TradingMissionData> journeys)
    {
        var sent = journeys is [var only]
            ? World.Say(Terms.SendTo, World.Texts.GetCountryNameInText(only.ClientCountryKey))
            : World.Say(Terms.SendFleets, Figures.Whole(journeys.Count));
        return $"{sent} · {Money.Signed(journeys.Sum(mission => TradingMissionFacts.Reward.Read(World, mission) ?? 0))}";
    }

    protected override string Explain(IReadOnlyList<TradingMissionData> journeys)
    {
        var taken = World.Say(Terms.FleetsTakeAlong, List(
            from required in journeys.SelectMany(mission => mission.RequiredResources)
            group required.Count by required.Key into goods
            select (goods.Key, goods.Sum())));
        if (Harbourmaster.Candidate.Read(World, World.Me) is { } manager)
            taken += "\n" + World.Say(Terms.ManagerWouldSendFleets, manager);

        var savings = Savings.Of(World);
        return savings.AreNone ? taken : taken + "\n" + World.Say(
            Terms.FleetsLeaveSavings, List(savings.Goods.Select(goods => (goods.Key, goods.Value))), savings.Purposes);
    }

    /// <summary>12 Steel, 3 Gold</summary>
    private string List(IEnumerable<(string Key, int Count)> goods) => string.Join(
        ", ", goods.OrderByDescending(kind => kind.Count).Select(kind => $"{Figures.Whole(kind.Count)} {World.Texts.GetResourceNameLocalization(kind.Key)}"));
}
