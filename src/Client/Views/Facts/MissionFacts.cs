using Client.Views.Economy;
using Foundation.Values;
using Game.Diplomacy;
using Game.Economy.Resources;
using Game.Exploration;
using Game.World.Countries;
using Figure = Client.Views.Facts.Figure<Game.Exploration.TimedMission>;

namespace Client.Views.Facts;

/// <summary>What can be known about researchers on a mission, or about one that could be sent.</summary>
public static class MissionFacts
{
    /// <summary>For whatever moves with the mission.</summary>
    public static readonly Fact<TimedMission, TimedMission?> Itself = new((_, mission) => mission);

    /// <summary>The way to <see cref="CountryFacts"/>: <c>CountryFacts.Flag.Of(MissionFacts.Target)</c></summary>
    public static readonly Fact<TimedMission, IGameCountryData?> Target = new(
        (world, mission) => world.Countries.GetCountryGameData(mission.TargetCountryKey));

    public static readonly Fact<TimedMission, string?> Kind = new((world, mission) => world.Say(mission switch
    {
        BusinessMission => Terms.BusinessMission,
        StealMission => Terms.StealMission,
        _ => Terms.Exploring,
    }));

    public static readonly Fact<TimedMission, Picture?> Icon = new((_, mission) => mission switch
    {
        BusinessMission => new Picture("icons/briefcase"),
        StealMission => new Picture("icons/robber-mask"),
        _ => new Picture("icons/walking-boot"),
    });

    /// <summary>One way. The researchers also come back.</summary>
    public static readonly Figure Distance = new((_, mission) => mission.Distance / 2, Figures.Distance);

    public static readonly Figure Duration = new(
        (_, mission) => mission.Speed > 0 ? mission.ProgressTime.TargetTime / mission.Speed : null,
        Figures.Clock);

    public static readonly Figure Reward = new((_, mission) => Math.Ceiling(mission.Reward), Money.Signed);

    /// <summary>For a row for each resource that it brings, composed of <see cref="ResourceFacts"/>.</summary>
    public static readonly Fact<TimedMission, IReadOnlyList<IGameStrategicResourceData>?> Goods = new(
        (world, mission) => GoodsOf(mission) is { } goods && world.Countries.GetMyCountryGameData() is { } home
            ? [.. goods.Select(reward => InStoreOf(home, reward)).OfType<IGameStrategicResourceData>()]
            : null);

    private static List<ResourceKeyCountPair>? GoodsOf(TimedMission mission) => mission switch
    {
        ExploringCountryData exploration => exploration.ResourcesReward,
        ForeignEconomicMission abroad => abroad.Resources,
        _ => null,
    };

    private static GameStrategicResourceData? InStoreOf(IGameCountryData home, ResourceKeyCountPair reward) =>
        home.GetStrategicResource(reward.ResourceKey) is { } stock ? new GameStrategicResourceData(stock.Info, reward.ResourceCount) : null;
}

/// <summary>Whether researchers can go to a country, or are on their way.</summary>
public static partial class CountryFacts
{
    /// <summary>The way to <see cref="MissionFacts"/> about the running exploration.</summary>
    public static readonly Fact<IGameCountryData, TimedMission?> Exploration = new(
        (world, country) => world.Exploration.GetPlayerExploringCountriesData().GetProcessingExploringCountry(country.Key),
        News.Explorers);

    /// <summary>The same about a possible exploration. Null for explored countries.</summary>
    public static readonly Fact<IGameCountryData, TimedMission?> Journey = new(
        (world, country) => IsKnown.Read(world, country) || Exploration.Read(world, country) != null
            ? null
            : world.Exploration.GenerateExploringCountry(country.Key),
        News.Owners | News.Explored | News.Explorers);

    /// <summary>Whether an explorer is free to go there.</summary>
    public static readonly Fact<IGameCountryData, bool> CanExplore = new(
        (world, country) => world.Exploration.IsPlayerCanExploringCountry(country.Key),
        News.Explorers | News.Explored);

    /// <summary>Whether nothing but an explorer is missing.</summary>
    public static readonly Fact<IGameCountryData, bool> LacksExplorer = new(
        (world, country) => !IsKnown.Read(world, country) && Exploration.Read(world, country) is null && !CanExplore.Read(world, country),
        News.Explorers | News.Explored);
}
