using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Game.Economy.Trading;

namespace Client.Screens.Trade;

/// <summary>Sends all free fleets to where they earn most now.</summary>
public sealed class SendFleetsButton : SendAllButton<TradingMissionData>
{
    protected override News OldAfter => News.Trade | News.Resources | News.Relations;

    protected override IReadOnlyList<TradingMissionData> FindJourneys() => TradingMissionFacts.BestForFreeFleets(World);

    protected override void Start(TradingMissionData journey) => World.Trade.StartMission(journey);

    protected override string Write(IReadOnlyList<TradingMissionData> journeys)
    {
        var sent = journeys.Count == 1 ? World.Say(Terms.SendAgain) : World.Say(Terms.SendFleets, Figures.Whole(journeys.Count));
        return $"{sent} · {Money.Signed(journeys.Sum(mission => TradingMissionFacts.Reward.Read(World, mission) ?? 0))}";
    }

    protected override string Explain(IReadOnlyList<TradingMissionData> journeys) => World.Say(Terms.FleetsTakeAlong, string.Join(
        ", ",
        from required in journeys.SelectMany(mission => mission.RequiredResources)
        group required.Count by required.Key into goods
        orderby goods.Sum() descending
        select $"{Figures.Whole(goods.Sum())} {World.Texts.GetResourceNameLocalization(goods.Key)}"));
}
