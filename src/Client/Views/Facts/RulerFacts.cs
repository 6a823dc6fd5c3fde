using Client.Views.Economy;
using Engine.Widgets;
using Foundation.Values;
using Game.Diplomacy;
using Game.Events.Quests;
using Game.Military.Treasures;
using Game.Progress.Leaders;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Client.Views.Facts;

/// <summary>What other rulers say to the player, and what lies between them and him.</summary>
public static class RulerFacts
{
    /// <summary>Friends that are named. Of more, a card has no room to tell.</summary>
    private const int MostFriends = 2;

    /// <summary>Less is no reason to spare anybody.</summary>
    private const double LeastIncome = 0.1;

    private const News Changes = News.Owners | News.Relations;

    /// <summary>Whose letter it is.</summary>
    public static readonly Fact<RulerLetterData, IGameCountryData?> Home = new("RulerLetterHome", (world, letter) => world.Countries.GetCountryGameData(letter.HomeKey));

    public static readonly Fact<RulerLetterData, ILeaderInfo?> Leader = CountryFacts.PeoplesLeader.Of(Home);

    /// <summary>What its ruler remembers, in his own words. None where there is nothing between him and the player.</summary>
    public static readonly Fact<IGameCountryData, string?> Memory = new(
        "RulerMemory",
        (world, country) => RulerOf(world, country) is { } ruler && world.Get<RulerMemory>().Recall(ruler) is { } deed ? Say(world, deed.Words, deed.CountryKey) : null,
        Changes);

    /// <summary>Those who would mind an attack: Portugal and Spain</summary>
    public static readonly Fact<IGameCountryData, string?> Friends = new(
        "RulerFriends",
        (world, country) => RulerOf(world, country) is { } ruler ? NameBoth(world, world.Get<RulerMemory>().FriendsOf(ruler)) : null,
        Changes);

    /// <summary>4 friends will trust you less: relation −15, −12 $/s</summary>
    public static readonly Fact<IGameCountryData, string?> Distrust = new(
        "RulerDistrust",
        (world, country) => world.OwnerOf(country) is { } ruler && world.Get<RulerMemory>().FindDistrust(ruler) is { } distrust
            ? Say(world, Terms.RulerWouldLoseTrust, distrust) : null,
        Changes);

    /// <summary>6 allies leave you</summary>
    public static readonly Fact<IGameCountryData, string?> LostAllies = new(
        "RulerLostAllies",
        (world, country) => world.Get<AlliesAfterWar>().Find(country.Key).Lost is > 0 and var lost
            ? $"<color={Theme.Bad}>{world.Say(Terms.AlliesLost, Figures.Whole(lost))}</color>" : null,
        Changes);

    /// <summary>What an attack would cost among friends, or else: An attack would anger Portugal and Spain</summary>
    public static readonly Fact<IGameCountryData, string?> Anger = new(
        "RulerAnger",
        (world, country) => Join(Distrust.Read(world, country), LostAllies.Read(world, country)) ?? (Friends.Read(world, country) is { } friends ? world.Say(Terms.RulerFriends, friends) : null),
        Changes);

    /// <summary>What pleases its people's leader more than others: Loves trade: each fleet of yours counts three times</summary>
    public static readonly Fact<IGameCountryData, string?> Taste = new(
        "RulerTaste",
        (world, country) => PeopleOf(world, country) is { } ruler && world.Get<RulerTastes>() is var tastes
            ? world.Say(
                Terms.RulerTaste + NameOf(tastes.TasteOf(ruler)),
                EnemyOf(world, ruler),
                Figures.Signed(RulerTastes.PointsOfVictory))
            : null,
        Changes);

    /// <summary>The same in his own words.</summary>
    public static readonly Fact<IGameCountryData, string?> TasteWords = new(
        "RulerTasteWords",
        (world, country) => PeopleOf(world, country) is { } ruler
            ? $"“{world.Say(Terms.Ruler + world.Get<RulerVoices>().SpeakOf(ruler, world.Get<RulerTastes>().TasteOf(ruler)), EnemyOf(world, ruler))}”"
            : null,
        Changes);

    /// <summary>Friends who would envy its people: Spain would mind it: −10</summary>
    public static readonly Fact<IGameCountryData, string?> Envy = new(
        "RulerEnvy",
        (world, country) => PeopleOf(world, country) is { } ruler && NameBoth(world, world.Get<RulerMemory>().EnviousOf(ruler)) is { } envious
            ? WorldSources.Capitalise(world.Say(Terms.RulerWouldEnvy, envious, Figures.Signed(-RulerMemory.PointsOfEnvy)))
            : null,
        Changes);

    /// <summary>An ally who has asked the player to leave its people alone: Egypt has asked you to spare them: −15</summary>
    public static readonly Fact<IGameCountryData, string?> Plea = new(
        "RulerPlea",
        (world, country) => world.Get<AllyWishes>().FindPlea(country.Key) is { } plea
            ? WorldSources.Capitalise(world.Say(Terms.RulerPlea, InText(world, plea.HomeKey), Figures.Signed(-AllyWishes.PointsOfRefusal)))
            : null,
        Changes);

    /// <summary>Soldiers next door who would love to see it beaten: Kenya would cheer: +30</summary>
    public static readonly Fact<IGameCountryData, string?> Cheers = new(
        "RulerCheers",
        (world, country) => RulerOf(world, country) is { } ruler && NameBoth(world, world.Get<RulerMemory>().AdmirersOfVictoryOver(ruler)) is { } admirers
            ? WorldSources.Capitalise(world.Say(Terms.RulerWouldCheer, admirers, Figures.Signed(RulerTastes.PointsOfVictory)))
            : null,
        Changes);

    /// <summary>Owes you 3k$, in 2:10; You have promised peace for 4:30</summary>
    public static readonly Fact<IGameCountryData, string?> Promise = new(
        "RulerPromise",
        (world, country) => world.Get<RulerLetters>().PromiseOf(country.Key) is { } promise && RulerOf(world, country) is not null
            ? world.Say(Terms.RulerPromise + NameOf(promise.Topic), Money.Write(promise.Money), Figures.Countdown(promise.EndsAt - world.World!.TotalTime), InText(world, promise.CountryKey))
            : null,
        Changes | News.Money);

    /// <summary>You have promised peace for 4:30: −15 with 6 countries</summary>
    public static readonly Fact<IGameCountryData, string?> BrokenWord = new(
        "RulerBrokenWord",
        (world, country) => world.OwnerOf(country) is { } ruler && world.Get<RulerLetters>().FindWitnesses(ruler) is { Count: > 0 } witnesses && CountryFacts.OwnersHome.Read(world, country) is { } home
            ? $"<color={Theme.Bad}>{world.Say(Terms.BreaksWord, Figures.Whole(witnesses.Count), Promise.Read(world, home), Figures.Signed(-RulerLetters.PointsOfBrokenWord))}</color>" : null,
        Changes | News.Money);

    /// <summary>Whether a war would cost the player friends or his word. Then he has to want it himself: nobody proposes it.</summary>
    public static readonly Fact<IGameCountryData, bool> IsCostlyToAttack = new(
        "RulerIsCostlyToAttack",
        (world, country) => new[] { Plea, Distrust, Promise, BrokenWord, LostAllies }.Any(loss => loss.Read(world, country) is not null),
        Changes);

    /// <summary>Angola pays you 86k$ if you take it within 9:30</summary>
    public static readonly Fact<IGameCountryData, string?> Prize = new(
        "RulerPrize",
        (world, country) => world.Get<RulerLetters>().PrizeFor(country.Key) is { } prize
            ? WorldSources.Capitalise(world.Say(Terms.RulerPaysForIt, InText(world, prize.HomeKey), Money.Write(prize.Money), Figures.Countdown(prize.EndsAt - world.World!.TotalTime)))
            : null,
        Changes | News.Money);

    /// <summary>They can't forgive you yet. For 7:30, kindness hardly counts.</summary>
    public static readonly Fact<IGameCountryData, string?> Grudge = new(
        "RulerGrudge",
        (world, country) => RulerOf(world, country) is { } ruler && world.Get<RulerMemory>().GrudgeOf(ruler) is > 0 and var left
            ? world.Say(Terms.RulerGrudge, Figures.Countdown(left)) : null,
        Changes | News.Money);

    /// <summary>What he hasn't forgotten, and then what he wants.</summary>
    public static readonly Fact<RulerLetterData, string?> Words = new("RulerLetterWords", (world, letter) =>
    {
        var words = Say(world, letter.Words, letter.CountryKey);
        return Home.Read(world, letter) is { } home && Memory.Read(world, home) is { } memory ? $"{memory} {words}" : words;
    });

    /// <summary>
    /// What the player wants to know about a country before he answers: "It would bring you 64$ per second.", or "Your mission Tea Time lacks it. Army of
    /// Tanzania: 3.4k. Soldiers for 2.1k$ would win."
    /// </summary>
    public static readonly Fact<RulerLetterData, string?> Prospects = new("RulerLetterProspects", (world, letter) => letter.Topic switch
    {
        RulerTopic.Sale => world.Say(Terms.RulerWouldBring, Money.Write(world.Earnings.OfConquest(letter.CountryKey))),
        RulerTopic.Home => world.Say(Terms.RulerBrings, Money.Write(world.Earnings.Of(letter.HomeKey))),
        RulerTopic.Dream when MissionWithout(world, letter.CountryKey) is { } mission =>
            $"{world.Say(Terms.RulerMission, QuestFacts.Name.Read(world, mission))} {ArchRivalFacts.CompareWith(world, letter.CountryKey)}",
        RulerTopic.Dream => ArchRivalFacts.CompareWith(world, letter.CountryKey),
        RulerTopic.Alliance => $"{world.Say(Terms.RulerPrize, Money.Write(letter.Money))} {ArchRivalFacts.CompareWith(world, letter.CountryKey)}",
        _ => null,
    });

    /// <summary>Needs help against Spain</summary>
    public static string Describe(WorldSources world, RulerLetterData letter) => world.Say(
        Terms.RulerLine + NameOf(letter.Topic),
        letter.Topic == RulerTopic.Goods ? $"{Figures.Whole(letter.ResourceCount)} {world.Texts.GetResourceNameLocalization(letter.ResourceKey)}" : InText(world, letter.CountryKey));

    /// <summary>What the player says, and what comes of it: "Pay for soldiers", and "−1.2k$ · Relation +20 · Spain −10 · the attack is off"</summary>
    public static (string Words, string Effect) DescribeAnswer(WorldSources world, RulerLetterData letter, bool isYes)
    {
        var effect = RulerLetters.EffectOf(letter, isYes);
        var term = $"{NameOf(letter.Topic)}_{(isYes ? "yes" : "no")}";
        var (country, inReturn) = (
            InText(world, letter.CountryKey),
            letter.Topic switch
            {
                RulerTopic.Treasure => Money.WriteRoughly(world.Get<ISubmarineLootSlotsService>().UsualMoney),
                RulerTopic.Mercy or RulerTopic.Bribe => InText(world, letter.HomeKey),
                _ => Money.Write(RulerLetters.PaybackOf(letter)),
            });
        var effects = new List<string>();
        if (letter.Topic == RulerTopic.Goods && isYes)
        {
            effects.Add($"{Figures.Signed(-letter.ResourceCount)} {world.Texts.GetResourceNameLocalization(letter.ResourceKey)}");
            if (letter.ResourceCount - ResourceFacts.InStore(world, letter.ResourceKey) is > 0 and var missing)
                effects.Add(world.Say(Terms.Short, Figures.Whole(missing)));
        }

        if (effect.Price != 0)
            effects.Add(Money.Signed(-effect.Price));
        if (effect.Relation != 0)
            effects.Add(Relations.Change(world, world.Countries.GetCountryData(letter.HomeKey)?.BaseOwnerPlayerKey ?? "", effect.Relation));
        if (effect.RelationOfOther != 0)
            effects.Add($"{world.Texts.GetCountryNameLocalization(letter.CountryKey)} {Figures.Signed(effect.RelationOfOther)}");
        if (world.Texts.GetLocalization(Terms.RulerEffect + term) is { Length: > 0 })
            effects.Add(world.Say(Terms.RulerEffect + term, country, inReturn, Figures.Signed(RulerLetters.EffectOnNeighbours(letter, isYes))));

        return (world.Say(Terms.RulerAnswer + term, country), effects.Count > 0 ? WorldSources.Capitalise(string.Join(Text.Dot, effects)) : world.Say(Terms.NothingChanges));
    }

    /// <summary>The face of whoever rules there, or its flag.</summary>
    public static Picture? PortraitOf(WorldSources world, IGameCountryData country) =>
        world.LeaderOf(world.OwnerOf(country)) is { } leader ? ContentFacts.LeaderPortrait.Read(world, leader) : country.Flag;

    /// <summary>In his own words, whatever the subject.</summary>
    public static string Say(WorldSources world, string line, string countryKey) => world.Say(Terms.Ruler + line, InText(world, countryKey));

    /// <summary>8 allies become countries of yours: whoever counts his allies after the war would miss them.</summary>
    public static string? SayTakenAllies(WorldSources world, IEnumerable<string> countriesKeys) =>
        countriesKeys.Sum(key => world.Get<AlliesAfterWar>().Find(key).Taken) is > 0 and var taken ? world.Say(Terms.AlliesTaken, Figures.Whole(taken)) : null;

    /// <param name="term">Whether it would be so, or is.</param>
    public static string Say(WorldSources world, string term, Distrust distrust) => world.Say(
        term,
        Figures.Whole(distrust.Friends.Count),
        $"{Figures.Signed(-RulerMemory.PointsOfTrust)}{(distrust.Income >= LeastIncome ? $", {Money.PerSecond(-distrust.Income)}" : "")}");

    private static IWorldQuestData? MissionWithout(WorldSources world, string countryKey) => world.Quests.GetAllQuests().Find(quest =>
        quest.Tasks.Any(task => task.IsCompleted)
        && quest.Tasks.Any(task => !task.IsCompleted && task.Task is IColonizeCountryQuestTaskData colony && colony.TargetCountryKey == countryKey));

    /// <summary>Only of his home.</summary>
    private static PlayerData? RulerOf(WorldSources world, IGameCountryData country) =>
        world.OwnerOf(country) is { } ruler && ruler != world.Me && ruler.BaseCountryKey == country.Key ? ruler : null;

    /// <summary>Whoever rules them now.</summary>
    private static PlayerData? PeopleOf(WorldSources world, IGameCountryData country) =>
        world.Players.GetPlayerData(country.BaseOwnerKey) is { } people && people != world.Me ? people : null;

    private static string? EnemyOf(WorldSources world, PlayerData ruler) =>
        world.Get<RulerTastes>().EnemyOf(ruler) is { } enemy ? world.Texts.GetCountryNameInText(enemy.BaseCountryKey) : null;

    private static string? NameBoth(WorldSources world, IEnumerable<PlayerData> rulers) =>
        rulers.Take(MostFriends).Select(ruler => world.Texts.GetCountryNameInText(ruler.BaseCountryKey)).ToList() switch
        {
            [] => null,
            [var only] => only,

            // They stand in the middle of a sentence.
            var both => string.Format(null, world.Texts.GetLocalization(Terms.OneAndOther) ?? "", both[0], both[1]),
        };

    private static string? Join(params IEnumerable<string?> parts) => string.Join(Text.Dot, parts.OfType<string>()) is { Length: > 0 } all ? all : null;

    private static string? InText(WorldSources world, string countryKey) => countryKey.Length > 0 ? world.Texts.GetCountryNameInText(countryKey) : null;

    private static string NameOf(Enum value) => value.ToString().ToLowerInvariant();
}
