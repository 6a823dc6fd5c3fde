using System.Numerics;
using Client.Views.Economy;
using Engine.Widgets;
using Foundation.Values;
using Game.Diplomacy;
using Game.Economy.Prices;
using Game.Economy.Shops;
using Game.Events.Quests;
using Game.Influence;
using Game.Military.Armies;
using Game.NewGame;
using Game.Progress;
using Game.Progress.Tutorial;
using Game.World.Countries;
using Game.World.Records;
using Figure = Client.Views.Facts.Figure<Game.Events.Quests.IWorldQuestData>;
using TextFact = Client.Views.Facts.Fact<Game.Events.Quests.IWorldQuestData, string?>;

namespace Client.Views.Facts;

public static partial class QuestFacts
{
    /// <summary>Soldiers that can be beaten in the time in which researchers travel a unit of the map.</summary>
    private const float PowerPerDistance = 40;

    /// <summary>Seconds of his income. Nobody looks forward to what takes longer.</summary>
    private const double LongestSaving = 1800;

    /// <summary>
    /// Seconds of his income for which a conqueror would rather save for soldiers than send preachers, the same for whoever rather preaches, and how many times
    /// dearer his own way may be after that.
    /// </summary>
    private const double PatienceOfConqueror = 300;
    private const double PatienceOfPreacher = 60;
    private const double FarDearer = 4;

    /// <summary>Nobody wins against more, however his soldiers are spread over the three fights.</summary>
    private const float MostTimesStronger = 3;

    /// <summary>What everybody begins with, and can soon have again after a defeat.</summary>
    private const float PowerOfBeginner = 500;

    /// <summary>Armies change all the time. Ranks are told every few seconds, and that is soon enough.</summary>
    private const News Chances = News.Owners | News.Explored | News.Ranks | News.Relations;

    /// <summary>The country that is still missing and the easiest to take, if possible one that the player would win now. Friends come last.</summary>
    public static readonly Fact<IWorldQuestData, IGameCountryData?> NextCountry = new(
        "WorldQuestNextCountry",
        (world, quest) =>
        {
            var outlook = new Outlook(world, RoadOf(world));
            return UnsparedOf(world, quest).MinBy(country => (IsFriend(world, country), outlook.Of(country)));
        },
        Chances);

    /// <summary>What the player gets for a country beside its income: "Completes Amber Road: Trade pays 60% more"</summary>
    public static readonly Fact<IGameCountryData, string?> CompletedBy = new(
        "WorldQuestsCompletedByCountry",
        (world, country) => CountryFacts.IsMine.Read(world, country) ? null : SayAll(world, Terms.MissionCompletedBy, world.Quests.GetQuestsRestingOn(country.Key)),
        News.Owners);

    /// <summary>The same, or the missions in sight that need it among others: "Amber Road, 1/3: Trade pays 60% more"</summary>
    public static readonly Fact<IGameCountryData, string?> NeededFor = new(
        "WorldQuestsNeedCountry",
        (world, country) => CompletedBy.Read(world, country) ?? SayAll(
            world, Terms.MissionNeedsIt, (InSight.Read(world, world.Me) ?? []).Where(quest => UnsparedOf(world, quest).Any(missing => missing.Key == country.Key))),
        News.Owners | News.Relations);

    /// <summary>The powers that go with a country of the player: "Trade pays 60% more"</summary>
    public static string? PowersOf(WorldSources world, string countryKey) =>
        string.Join(", ", world.Quests.GetQuestsRestingOn(countryKey).Where(quest => quest.IsCompleted).Select(quest => Reward.Read(world, quest))) is { Length: > 0 } powers ? powers : null;

    /// <summary>A mission that the player has begun, and for which he lacks the country.</summary>
    public static IWorldQuestData? FindBegunWith(WorldSources world, string countryKey) =>
        (InSight.Read(world, world.Me) ?? []).FirstOrDefault(quest => IsBegun(quest) && UnsparedOf(world, quest).Any(missing => missing.Key == countryKey));

    /// <summary>Whether the player holds a country of it.</summary>
    public static bool IsBegun(IWorldQuestData quest) => quest.Tasks.Any(task => task.IsCompleted);

    /// <summary>Whether his army would win there now.</summary>
    public static bool WouldWin(WorldSources world, IGameCountryData country) => !new Outlook(world, Road.War).Of(country).IsHard;

    /// <summary>
    /// What the player still has to pay until he wins a country: as he likes to, unless he would save for ages and another way is far cheaper. Whoever lives by
    /// friendship takes what costs least. None where he would win now, and where it would take too long to save for it.
    /// </summary>
    internal static WayToWin? FindWay(WorldSources world, IGameCountryData country)
    {
        // Nobody saves for soldiers where the people are ready.
        if (RoadOf(world) != Road.Faith && WouldRise(world, country))
            return new WayToWin(country, Road.Faith, 0);

        var price = GetPriceOfWar(world, country);
        return price > 0 && price <= world.Me.Balance + LongestSaving * world.Me.Income ? new WayToWin(country, Road.War, price) : null;
    }

    /// <summary>What the soldiers cost who are missing to win the country. 0 where nobody is, endless where there is no room for enough.</summary>
    internal static double GetPriceOfWar(WorldSources world, IGameCountryData country) =>
        world.Get<IWorldCountryShop>().Look(new DefenceShopItemData(world.Me.BaseCountryKey, country.Key, StrikesFirst: true)) is { State: OfferState.Open } soldiers
            ? soldiers.Price
            : double.PositiveInfinity;

    /// <summary>Soldiers for 430$ would win.</summary>
    internal static string SaySoldiers(WorldSources world, double price) => price > 0 ? world.Say(Terms.SoldiersWouldWin, Money.Write(price)) : world.Say(Terms.YouWouldWinNow);

    private static bool IsFriend(WorldSources world, IGameCountryData country) =>
        world.RelationBenefits.HasBenefit(country.CurrentOwnerKey ?? "", world.Me.Key, RelationBenefitType.NonAggression);

    private static Road RoadOf(WorldSources world) => world.Get<Roads>().Current;

    /// <summary>Whether its people only wait for the player. A conqueror hears of it where his army would lose.</summary>
    private static bool WouldRise(WorldSources world, IGameCountryData country) =>
        CountryFacts.IsRevoltReady.Read(world, country) && (RoadOf(world) == Road.Faith || !WouldWin(world, country));

    private static string SayWon(WorldSources world, IGameCountryData country) =>
        world.Say(WouldRise(world, country) ? Terms.MissionRevoltReady : Terms.MissionInReach, CountryFacts.NameInText.Read(world, country));

    /// <summary>The people of Gabon are with you: start a revolt. Or how many of them follow.</summary>
    internal static string DescribeFaith(WorldSources world, IGameCountryData country) =>
        CountryFacts.IsRevoltReady.Read(world, country) ? SayWon(world, country) : FollowersOf(world, country);

    /// <summary>Gabon: 34% follow you, 60% start a revolt</summary>
    internal static string FollowersOf(WorldSources world, IGameCountryData country) => world.Say(
        Terms.MissionFollowers,
        CountryFacts.NameInText.Read(world, country),
        Figures.Percent(Math.Round(CountryFacts.Faith.Read(world, country) ?? 0, 2)),
        Figures.Percent(Client.Screens.Influence.InfluenceBenefitsView.RevoltShare(world, country.Key)));

    /// <returns>A line for each, but no more than a card has room for.</returns>
    private static string? SayAll(WorldSources world, string term, IEnumerable<IWorldQuestData> quests) => string.Join(
        '\n', quests.Take(2).Select(quest => world.Say(term, Name.Read(world, quest), Reward.Read(world, quest), DoneOfAll.Read(world, quest)))) is { Length: > 0 } lines ? lines : null;

    private static IEnumerable<IGameCountryData> UnsparedOf(WorldSources world, IWorldQuestData quest) => CountriesOf(world, quest, isHeld: false)
        .Where(country => !IsSpared(world, country));

    /// <summary>Where the people are allies, whoever rules them, or where an ally rules.</summary>
    internal static bool IsSpared(WorldSources world, IGameCountryData country) =>
        CountryFacts.IsAlly.Read(world, country) || world.Relations.IsPlayerAlly(country.CurrentOwnerKey ?? "", world.Me.Key);

    private static IEnumerable<IGameCountryData> CountriesOf(WorldSources world, IWorldQuestData quest, bool isHeld) => quest.Tasks
        .Where(task => task.IsCompleted == isHeld)
        .Select(task => QuestTaskFacts.Country.Read(world, task))
        .OfType<IGameCountryData>();

    /// <summary>What it would take to get a country now. Many missions need the same ones, and each has to be weighed only once.</summary>
    private sealed class Outlook(WorldSources world, Road road)
    {
        /// <summary>Nobody can preach where he isn't known.</summary>
        private const float EffortOfUnknown = 1e12f;

        private readonly Dictionary<string, (bool IsHard, float Effort)> _weighed = [];
        private readonly float _power = world.Countries.GetMyCountryGameData()?.GetCurrentCountryBaseArmiesPower() ?? 0;
        private readonly Vector2? _home = world.Map.Value.FindByKey(world.Me.BaseCountryKey)?.Center;

        /// <returns>Whether the player wouldn't win there now, or doesn't know it, and what he lacks for it. The way there counts, too.</returns>
        public (bool IsHard, float Effort) Of(IGameCountryData country)
        {
            if (_weighed.TryGetValue(country.Key, out var weighed))
                return weighed;

            var isInReach = road == Road.Faith ? CountryFacts.IsRevoltReady.Read(world, country)
                : MayWin(country) && world.Wars.CalculateSimplifiedCountriesBattleResult(world.Me.Key, country.Key) is { AttackCountryBattleResult.IsWin: true };
            return _weighed[country.Key] = (!isInReach, EffortFor(country));
        }

        /// <summary>Fights for many countries on paper. The armies of the player are counted only once for them.</summary>
        public void WeighAll(IEnumerable<IGameCountryData> countries)
        {
            if (road == Road.Faith)
                return;

            var targets = countries.Where(country => !_weighed.ContainsKey(country.Key)).DistinctBy(country => country.Key).ToLookup(MayWin);
            foreach (var country in targets[false])
                _weighed[country.Key] = (true, EffortFor(country));

            foreach (var battle in world.Wars.CalculateSimplifiedCountriesBattleResults(world.Me.Key, targets[true].Select(country => country.Key)))
            {
                var country = battle.DefenceCountryBattleResult.MainCountry;
                _weighed[country.Key] = (!battle.AttackCountryBattleResult.IsWin, EffortFor(country));
            }
        }

        private bool MayWin(IGameCountryData country) => IsNearlyWon(country) && CountryFacts.IsKnown.Read(world, country);

        /// <summary>Whether a few more soldiers, or others, could do.</summary>
        public bool IsNearlyWon(IGameCountryData country) => country.GetCurrentCountryBaseArmiesPower() < MostTimesStronger * _power;

        /// <summary>The same for whoever has lost his army and hires a new one.</summary>
        public bool CouldSoonWin(IGameCountryData country) =>
            country.GetCurrentCountryBaseArmiesPower() < MostTimesStronger * Math.Max(_power, PowerOfBeginner);

        public float EffortFor(IGameCountryData country) => road == Road.Faith ? EffortOfPreachers(country) :
            Math.Max(country.GetCurrentCountryBaseArmiesPower() - _power, 0) + WayTo(country) * PowerPerDistance;

        public float WayTo(IGameCountryData country) =>
            _home is { } home && world.Map.Value.FindByKey(country.Key) is { } target ? Vector2.Distance(home, target.Center) : 0;

        /// <summary>By what temples cost there and who doesn't follow yet. All of it in detail would take too long for so many countries.</summary>
        private float EffortOfPreachers(IGameCountryData country) => CountryFacts.IsKnown.Read(world, country)
            ? (float)(world.Get<IPriceCalculatorService>().GetPriceOf(country.Key, 100, PriceRule.Usual) * (1 - CountryFacts.Faith.Read(world, country) ?? 0))
            : EffortOfUnknown + WayTo(country);
    }
}

/// <summary>Who is missing until a country is the player's, and what they cost now: soldiers, or temples and preachers.</summary>
/// <param name="Seconds">Until the people follow whoever has paid them. Soldiers win at once.</param>
public sealed record WayToWin(IGameCountryData Country, Road Road, double Price, double Seconds = 0);
