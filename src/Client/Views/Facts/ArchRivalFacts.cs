using Engine.Widgets;
using Foundation.Values;
using Game.ComputerPlayers;
using Game.Diplomacy;
using Game.Progress.Leaders;
using Game.World.Countries;
using Game.World.Records;
using Client.Views.Economy;

namespace Client.Views.Facts;

/// <summary>What can be said about the player's rival and his letters.</summary>
public static class ArchRivalFacts
{
    /// <summary>What the player can say to those who come after the first one.</summary>
    private const int WaysToMeet = 4;

    /// <summary>The one sign by which he is known on the map, on cards and in tables.</summary>
    public static readonly Picture Sign = new("icons/top-hat");

    /// <summary>Whose letter it is.</summary>
    public static readonly Fact<RivalLetterData, IGameCountryData?> Home = new("RivalLetterHome", (world, letter) => world.Countries.GetCountryGameData(letter.HomeKey));

    public static readonly Fact<RivalLetterData, ILeaderInfo?> Leader = CountryFacts.PeoplesLeader.Of(Home);

    /// <summary>What he hasn't forgotten, and then what he wants.</summary>
    public static readonly Fact<RivalLetterData, string?> Words = new("RivalLetterWords", (world, letter) =>
    {
        var voice = Terms.ArchRival + letter.Temper.ToString().ToLowerInvariant();
        var words = world.Say(
            letter.Words.Length > 0 ? letter.Words : world.Repertoire.Draw($"{voice}_{NameOf(letter.Topic)}", letter),
            InText(world, letter.CountryKey),
            Figures.Whole(world.Me.ColonizedCountriesKeys.Count + 1));
        return letter.Memory == RivalDeed.None
            ? words
            : $"{world.Say(world.Repertoire.Draw($"{voice}_recalls_{letter.Memory.ToString().ToLowerInvariant()}", letter), InText(world, letter.MemoryKey))} {words}";
    });

    /// <summary>Your rival; Your rival comes here next</summary>
    public static readonly Fact<IGameCountryData, string?> SignOf = new(
        "CountrySignOfRival",
        (world, country) => world.Get<ArchRival>() is not { Player: { } player } rival ? null
            : country.Key == player.BaseCountryKey ? world.Say(Terms.ArchRivalSign)
            : rival.Bet?.CountryKey == country.Key ? world.Say(Terms.ArchRivalBetHere)
            : rival.Wish?.CountryKey == country.Key ? world.Say(Terms.ArchRivalWish)
            : null,
        News.Owners | News.Relations);

    /// <summary>What the letter brings the player: money, books, a worse relation. The first one tells how the rivalry ends.</summary>
    public static readonly Fact<RivalLetterData, string?> Outcome = new("RivalLetterOutcome", (world, letter) => letter switch
    {
        { Topic: RivalTopic.Meets } => world.Say(Terms.ArchRivalRules, InText(world, letter.HomeKey)),
        { Topic: RivalTopic.Follows } => world.Say(Terms.ArchRivalRulesOfNext, InText(world, letter.HomeKey)),
        { Topic: RivalTopic.IsLast } => world.Say(Terms.ArchRivalRulesOfLast, InText(world, letter.HomeKey)),
        { Topic: RivalTopic.Befriended } => world.Say(Terms.ArchRivalRewardOfFriend, null, Figures.Whole(ArchRival.BooksOfReward)),
        { Topic: RivalTopic.Beaten or RivalTopic.Freed } => world.Say(Terms.ArchRivalReward, Money.Write(letter.Money), Figures.Whole(ArchRival.BooksOfReward)),
        { Topic: RivalTopic.Fallen } => world.Say(Terms.ArchRivalTakenByOther, InText(world, letter.HomeKey)),
        { Topic: RivalTopic.Wants or RivalTopic.Joins } => CompareWith(world, letter.CountryKey),
        { Topic: RivalTopic.Took, Money: > 0 } => world.Say(Terms.ArchRivalShare, Money.Signed(letter.Money)),
        { Topic: RivalTopic.Took, Money: < 0 } => world.Say(Terms.ArchRivalBetLost, Money.Signed(letter.Money)),
        { Topic: RivalTopic.Outrun or RivalTopic.Robbed or RivalTopic.Failed, Money: > 0 } => world.Say(Terms.ArchRivalBetWon, Money.Signed(letter.Money)),
        { Topic: RivalTopic.Outrun or RivalTopic.Robbed, Memory: RivalDeed.BrokeWord } =>
            world.Say(Terms.ArchRivalBrokenWord) + Text.Dot + RelationOf(world, -ArchRival.PointsOfBrokenWord),
        { Topic: RivalTopic.Robbed } when world.Get<ArchRival>().Player is { } rival && world.Get<Avengers>().IsProud(rival) => world.Say(Terms.RivalComesBack, InText(world, letter.CountryKey), InText(world, letter.HomeKey)),
        _ => null,
    });

    /// <summary>Whether it is his last one.</summary>
    public static bool IsEnd(RivalLetterData letter) => letter.Topic is RivalTopic.Beaten or RivalTopic.Freed or RivalTopic.Befriended or RivalTopic.Fallen;

    /// <summary>Whether nothing on the map has told the player of it. A beaten home has its own scene.</summary>
    public static bool EndsQuietly(RivalLetterData letter) => IsEnd(letter) && letter.Topic != RivalTopic.Beaten;

    /// <summary>Attacks Slovakia in 3:40</summary>
    public static string Describe(WorldSources world, RivalLetterData letter, double secondsLeft) => world.Say(
        Terms.ArchRivalLine + (IsEnd(letter) ? "end" : NameOf(letter.Topic)),
        InText(world, letter.CountryKey),
        Figures.Countdown(secondsLeft));

    /// <summary>Be first in Slovakia, and "He attacks in 3:40. You win 2.1k$, or pay 1k$."</summary>
    public static (string Task, string Stake) Describe(WorldSources world, RivalBet bet)
    {
        var time = bet.SecondsToAttack > 0
            ? world.Say(Terms.ArchRivalBetUntil, Figures.Countdown(bet.SecondsToAttack))
            : world.Say(Terms.ArchRivalBetEnds, Figures.Countdown(bet.SecondsLeft));
        return (world.Say(Terms.ArchRivalBetTask, InText(world, bet.CountryKey)), $"{time} {world.Say(Terms.ArchRivalBetStake, Money.Write(bet.Prize), Money.Write(bet.Loss))}");
    }

    /// <summary>What the player says, and what comes of it: "Join in", and "Relation +15 · Spain −20 · your share is 3k$ if it falls"</summary>
    public static (string Words, string Effect) DescribeAnswer(WorldSources world, RivalLetterData letter, RivalAnswer answer)
    {
        var rival = world.Get<ArchRival>();
        var effect = ArchRival.EffectOf(letter, answer);
        var other = world.Countries.GetCountryOwner(letter.CountryKey)?.BaseCountryKey ?? "";
        var term = $"{NameOf(letter.Topic is RivalTopic.Follows or RivalTopic.IsLast ? RivalTopic.Meets : letter.Topic)}_{answer.ToString().ToLowerInvariant()}";

        // Whoever has greeted one rival finds other words for the next.
        var words = letter.Topic switch
        {
            RivalTopic.Follows => $"{term}_{world.World!.ArchRival.FormerKeys.Count % WaysToMeet + 1}",
            RivalTopic.IsLast => term + "_last",
            _ => term,
        };
        var effects = new List<string>();
        if (effect.Relation != 0)
            effects.Add(RelationOf(world, effect.Relation));
        if (effect.RelationOfOther != 0)
            effects.Add($"{world.Texts.GetCountryNameLocalization(other)} {Figures.Signed(effect.RelationOfOther)}");

        // In the peace of the beginning everybody is safe, so that is no reward.
        if (!((letter.Topic, answer) is (RivalTopic.Wants, RivalAnswer.Agree) && world.Get<IAIAttackDelayProvider>().StartTruceLeft > 0)
            && world.Texts.GetLocalization(Terms.ArchRivalEffect + term) is { Length: > 0 })
            effects.Add(Say(Terms.ArchRivalEffect + term));

        return (Say(Terms.ArchRivalAnswer + words), WorldSources.Capitalise(string.Join(Text.Dot, effects)));

        string Say(string text) => world.Say(
            text,
            InText(world, letter.CountryKey),
            Money.Write(effect.Price > 0 ? effect.Price : letter.Prize > 0 ? letter.Prize : rival.Prize),
            letter.Otherwise > 0 ? Money.Write(letter.Otherwise) : InText(world, other));
    }

    /// <summary>Army of Tunisia: 3.4k · Soldiers for 2.1k$ would win</summary>
    public static string? CompareWith(WorldSources world, string countryKey) =>
        world.Countries.GetCountryGameData(countryKey) is not { } country ? null
        : world.Say(Terms.ArchRivalStrength, InText(world, countryKey), CountryFacts.ArmyPower.Write(CountryFacts.ArmyPower.Read(world, country) ?? 0)) + " "
            + world.Get<Bargains>().GetPriceNow(countryKey) switch
            {
                0 => world.Say(Terms.YouWouldWinNow),
                double.PositiveInfinity => world.Say(Terms.ArchRivalTooStrong),
                var price => ChanceFacts.SayWhatWins(world, countryKey, Money.Write(price)),
            };

    private static string NameOf(RivalTopic topic) => topic.ToString().ToLowerInvariant();

    private static string RelationOf(WorldSources world, float points) => $"{world.Say(Terms.Relation)} {Figures.Signed(points)}";

    private static string? InText(WorldSources world, string countryKey) => countryKey.Length > 0 ? world.Texts.GetCountryNameInText(countryKey) : null;
}
