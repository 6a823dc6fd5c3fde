using System.Globalization;
using Game.Configuration.Keys;

namespace Worlds;

/// <summary>
/// What makes a good evening, and how far the game is from it: the first thing to look at after a change of prices, of armies or of what the
/// others do. The worst of all games on paper counts.
/// </summary>
internal sealed class PaperGoals(TextWriter output)
{
    private const int Minutes = 300;

    /// <summary>In which nobody attacks.</summary>
    private const int FirstMinutes = 8;

    /// <summary>An hour after them.</summary>
    private const int PeacefulMinutes = FirstMinutes + 60;

    private static readonly PaperTemper[] Peaceful = [PaperTemper.Diplomat, PaperTemper.Preacher, PaperTemper.Builder];
    private static readonly string[] UsualHomes = ["croatia", "germany", "mozambique"];
    private static readonly PaperTemper[] Roads = [PaperTemper.Conqueror, PaperTemper.Preacher, PaperTemper.Trader, PaperTemper.Diplomat, PaperTemper.Builder];

    public void Check(string[] homes)
    {
        output.WriteLine($"{"goal",-62} {"wanted",-14} is");
        if (homes is [])
        {
            var first = PaperGame.AllHomes().AsParallel().Select(home => new PaperHour(home, minutes: 15, endsWithConquest: true).FirstConquest is > 0 and var second ? second : 900).Max();
            Tell("first conquest, in the slowest of all countries", "<= 600 s", first <= 600, $"{first} s");
            homes = UsualHomes;
        }

        CheckRoads(homes);
        var evenings = (from home in homes
                        from kind in Enum.GetValues<Evening>()
                        select (home, kind)).AsParallel().AsOrdered().Select(game => (game.kind, Evening: Play(game.home + "_country", game.kind))).ToLookup(game => game.kind, game => game.Evening);
        CheckEvenings(evenings);
        CheckThreats([.. PlayPeaceful(homes).Select(game => game.Evening)]);
    }

    /// <summary>Who threatens those who don't live by war, and whether they could do something about it.</summary>
    public void PrintThreats(string[] homes)
    {
        foreach (var (name, evening) in PlayPeaceful(homes is [] ? UsualHomes : homes))
        {
            output.WriteLine($"{name}: {evening}");
            evening.Threats.ForEach(threat => output.WriteLine(threat));
        }

        output.WriteLine();
    }

    private void CheckThreats(List<PaperEvening> games)
    {
        var first = games.Select(game => game.Threats is [var threat, ..] ? threat.Second / 60 : PeacefulMinutes).ToList();
        Tell("first threat to those who make friends, preach and build", "8 to 16 min", first.TrueForAll(minute => minute is >= FirstMinutes and <= 2 * FirstMinutes), string.Join(", ", first) + " min");

        var pause = games.ConvertAll(game => (double)(PeacefulMinutes - FirstMinutes) / Math.Max(game.Threats.Count, 1));
        Tell("  from one to the next", "4 to 8 min", pause.TrueForAll(minutes => minutes is >= 4 and <= 8), string.Join(", ", pause.Select(minutes => minutes.ToString("0.0", CultureInfo.InvariantCulture))) + " min");

        var answerable = games.Average(game => game.Answerable);
        Tell("  that they had the money to answer", ">= 95%", answerable >= 0.95, answerable.ToString("0%", CultureInfo.InvariantCulture));
    }

    private static List<(string Name, PaperEvening Evening)> PlayPeaceful(string[] homes) =>
    [
        .. (from home in homes
            from temper in Peaceful
            select (home, temper)).AsParallel().AsOrdered()
            .Select(game => ($"{game.home}, {game.temper}", new PaperEvening(game.home + "_country", DifficultyKeys.Normal, isCareful: true, PeacefulMinutes, temper: game.temper))),
    ];

    /// <summary>The others of a custom game act twice as fast.</summary>
    private enum Evening { Normal, Careless, Easy, Hard, Custom }

    private static PaperEvening Play(string home, Evening kind) => new(
        home,
        kind switch { Evening.Easy => DifficultyKeys.Easy, Evening.Hard => DifficultyKeys.Hard, _ => DifficultyKeys.Normal },
        isCareful: kind != Evening.Careless,
        Minutes,
        kind == Evening.Custom ? 2 : null);

    /// <summary>Whether war, faith, trade, friendship and building are worth as much.</summary>
    public void CheckRoads(string[] homes)
    {
        var hours = homes.SelectMany(home => Roads.Select(road => (home, road))).AsParallel().AsOrdered()
            .Select(game => new PaperHour(game.home + "_country", game.road, isWorldAsleep: game.road != PaperTemper.Conqueror)).ToArray();
        foreach (var home in hours.Chunk(Roads.Length))
        {
            var money = home.Select(hour => hour.EarnedAfter(60)).ToList();
            Tell("money after an hour of war, faith, trade, friendship, building", "<= 1.5 times", money.Max() <= 1.5 * money.Min(),
                $"{money.Max() / money.Min():0.00} times: {string.Join(", ", money.Select(earned => $"{earned / 1e6:0.0}"))} M$");
        }

        var wait = hours.Max(hour => hour.LongestWait);
        Tell("longest time without something to buy or to take, in an hour", "<= 60 s", wait <= 60, $"{wait} s");

        var war = hours.Where((_, i) => Roads[i % Roads.Length] == PaperTemper.Builder).Max(hour => hour.UsualWar);
        Tell("what an average country costs who has only built for an hour", "<= 300 s", war <= 300, $"{war:0} s of income");
    }

    private void CheckEvenings(ILookup<Evening, PaperEvening> evenings)
    {
        var (normal, careless, easy, hard) = (evenings[Evening.Normal].ToList(), evenings[Evening.Careless], evenings[Evening.Easy], evenings[Evening.Hard]);
        Tell("the world is won", "150 to 300 min", normal.TrueForAll(game => game.WonAfter is >= 150 * 60 and < Minutes * 60), Times(normal));
        Tell("  by who doesn't defend himself", "later", Mean(careless, game => game.WonAfter) > Mean(normal, game => game.WonAfter), Times(careless));
        Tell("fifty countries are won", "", true, Times(normal, game => game.FiftyAfter));
        Compare("  on Easy", easy, isHarder: false);
        Compare("  on Hard", hard, isHarder: true);
        Compare("  among custom opponents, twice as fast", evenings[Evening.Custom], isHarder: true);

        var more = normal.Min(game => game.LateSoldiers / game.EarlySoldiers);
        Tell("soldiers for a minute of income, after two hours", "more", more >= 1, string.Create(CultureInfo.InvariantCulture, $"{more:0.0} times as many as after 20 min"));

        var payback = normal.Max(game => game.Payback);
        Tell("the first thirty countries pay themselves back", "<= 900 s", payback <= 900, $"{payback:0} s");

        var (ten, fifty) = (normal.Average(game => game.AbroadWith(10)), normal.Average(game => game.AbroadWith(50)));
        Tell("income from abroad with ten countries won, and with fifty", "25%, 50%", ten is >= 0.2 and <= 0.4 && fifty >= 0.5, string.Create(CultureInfo.InvariantCulture, $"{ten:0%}, {fifty:0%}"));

        var busiest = normal.Max(game => game.BusiestHalfHour);
        Tell("attacks in the busiest half hour", "<= 10", busiest <= 10, $"{busiest} (Easy {easy.Max(game => game.BusiestHalfHour)}, Hard {hard.Max(game => game.BusiestHalfHour)})");
        Tell("attacks without a warning", "0", !evenings.Any(games => games.Any(game => game.Surprises > 0)), $"{evenings.Sum(games => games.Sum(game => game.Surprises))}");

        var answerable = normal.Average(game => game.Answerable);
        Tell("attacks that he had the money to repel", ">= 95%", answerable >= 0.95, string.Create(CultureInfo.InvariantCulture, $"{answerable:0%} (Hard {hard.Average(game => game.Answerable):0%})"));

        Tell("largest rivals after two hours", "10 to 22", normal.TrueForAll(game => game.Rivals is [>= 10 and <= 22, ..]), string.Join(", ", normal.Select(game => string.Join(" and ", game.Rivals.Take(2)))));

        var wait = normal.Max(game => game.LongestWait);
        Tell("longest time without something to buy, in an evening", "<= 60 s", wait <= 60, $"{wait} s");

        var gain = normal.Average(game => game.LateGain);
        Tell("what a country brings from the third hour on", ">= 1%", gain >= 0.01, string.Create(CultureInfo.InvariantCulture, $"{gain:0.0%} of the income"));

        void Compare(string world, IEnumerable<PaperEvening> games, bool isHarder)
        {
            var times = Mean(games, game => game.FiftyAfter) / Mean(normal, game => game.FiftyAfter);
            Tell(world, isHarder ? "later" : "sooner", isHarder ? times > 1.1 : times < 0.9, $"{Times(games, game => game.FiftyAfter)}, all after {Times(games)}");
        }
    }

    private static double Mean(IEnumerable<PaperEvening> games, Func<PaperEvening, int> seconds) =>
        games.Average(game => seconds(game) is > 0 and var second ? second : Minutes * 60);

    private static string Times(IEnumerable<PaperEvening> games, Func<PaperEvening, int>? seconds = null) =>
        string.Join(", ", games.Select(game => (seconds?.Invoke(game) ?? game.WonAfter) is > 0 and var second ? $"{second / 60}" : "never")) + " min";

    private void Tell(string goal, string wanted, bool isReached, string now) => output.WriteLine($"{goal,-62} {wanted,-14} {(isReached ? " " : "!")} {now}");
}
