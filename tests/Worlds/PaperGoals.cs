using System.Globalization;
using Game.Configuration.Keys;
using Game.Economy.Productions;

namespace Worlds;

/// <summary>
/// The goals for a good evening, and how far the game is from them. Check them first after a change of prices, of armies or of the computer
/// players. The worst of all simulated games counts.
/// </summary>
internal sealed class PaperGoals(TextWriter output)
{
    private const int Minutes = 300;
    private const int MinutesOfBeginner = 90;

    private static readonly string[] UsualHomes = ["croatia", "germany", "mozambique"];
    private static readonly PaperTemper[] Roads =
    [
        PaperTemper.Conqueror,
        PaperTemper.Preacher,
        PaperTemper.Trader,
        PaperTemper.Diplomat,
        PaperTemper.Builder,
    ];

    private enum Evening { Normal, Careless, Easy, Hard, Slow }

    public void Check(string[] homes)
    {
        output.WriteLine($"{"goal",-62} {"wanted",-14} is");
        if (homes is [])
        {
            var first = PaperGame.AllHomes()
                .AsParallel()
                .Select(home => new PaperHour(home, minutes: 15, endsWithConquest: true).FirstConquest is > 0 and var second ? second : 900)
                .Max();
            Tell("first conquest, in the slowest of all countries", "<= 600 s", first <= 600, $"{first} s");
            homes = UsualHomes;
        }

        var clicks = CountClicks();
        Tell("clicks for a colony that is built up", "<= 20", clicks <= 20, $"{clicks}");
        CheckEvenings((from home in homes
                       from kind in Enum.GetValues<Evening>()
                       select (home, kind))
                           .AsParallel()
                           .AsOrdered()
                           .Select(game => (game.kind, Evening: Play(game.home + "_country", game.kind)))
                           .ToLookup(game => game.kind, game => game.Evening));
        CheckRoads(homes);
    }

    /// <summary>Whether war, faith, trade, friendship and building are equally good ways to play.</summary>
    public void CheckRoads(string[] homes)
    {
        var hours = homes.SelectMany(home => Roads.Select(road => (home, road))).AsParallel().AsOrdered()
            .Select(game => new PaperHour(game.home + "_country", game.road, isWorldAsleep: game.road != PaperTemper.Conqueror)).ToArray();
        foreach (var home in hours.Chunk(Roads.Length))
        {
            var money = home.Select(hour => hour.EarnedAfter(60)).ToList();
            Tell("money after an hour of war, faith, trade, friendship, building", "<= 1.6 times", money.Max() <= 1.6 * money.Min(),
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"{money.Max() / money.Min():0.00} times: {string.Join(", ", money.Select(earned => $"{earned / 1e6:0.0}"))} M$"));
        }

        var first = hours.Max(hour => hour.FirstPurchase);
        Tell("first purchase", "<= 10 s", first <= 10, $"{first} s");
        var wait = hours.Max(hour => hour.LongestWait);
        Tell("longest time without something to buy or to take, in an hour", "<= 60 s", wait <= 60, $"{wait} s");
    }

    private static PaperEvening Play(string home, Evening kind) => new(
        home,
        kind switch { Evening.Easy => DifficultyKeys.Easy, Evening.Hard => DifficultyKeys.Hard, _ => DifficultyKeys.Normal },
        isCareful: kind != Evening.Careless,
        kind == Evening.Slow ? MinutesOfBeginner : Minutes,
        slowness: kind == Evening.Slow ? PaperEvening.SlownessOfBeginner : 1);

    /// <summary>One for each factory, and one for each of its levels.</summary>
    private static int CountClicks()
    {
        using var game = new PaperGame();
        return BuildingKeys.Industries.Select(key => game.Program.Get<IProductionBuildingsDataManager>().GetProductionBuildingInfo(key)!)
            .Sum(factory => factory.CapacityIncomeUpgrade.UpgradesLevels.Count + factory.SpeedIncomeUpgrade.UpgradesLevels.Count - 1);
    }

    private void CheckEvenings(ILookup<Evening, PaperEvening> evenings)
    {
        var (normal, hard) = (evenings[Evening.Normal].ToList(), evenings[Evening.Hard].ToList());
        Tell(
            "the world is won",
            "150 to 300 min",
            normal.TrueForAll(game => game.WonAfter is >= 150 * 60 and < Minutes * 60),
            Times(normal));
        Tell(
            "  by who doesn't defend himself", "later", Mean(evenings[Evening.Careless]) > Mean(normal), Times(evenings[Evening.Careless]));
        Tell("  on Easy", "sooner", Mean(evenings[Evening.Easy]) < Mean(normal), Times(evenings[Evening.Easy]));
        Tell("  on Hard", ">= 1.2 times", Mean(hard) >= 1.2 * Mean(normal), Times(hard));

        var slow = evenings[Evening.Slow].Select(game => game.MinutesTo(20) ?? MinutesOfBeginner).ToList();
        Tell("20 countries for who plays for the first time", "<= 45 min", slow.Max() <= 45, $"{string.Join(", ", slow)} min");

        foreach (var (half, most) in new[] { (0, 900), (1, 1800) })
        {
            var payback = normal.Max(game => game.PaybackIn(half));
            Tell($"wars in half hour {half + 1} pay themselves back", $"<= {most} s", payback <= most, $"{payback:0} s");
        }

        var colony = normal.ConvertAll(game => game.GoodColony);
        Tell(
            "what a well built colony brings in the second hour",
            "1 to 5%",
            colony.TrueForAll(part => part is >= 0.01 and <= 0.05),
            Shares(colony));

        var home = normal.ConvertAll(game => 1 - game.AbroadWith(19));
        Tell("home's part of the income with 20 countries", "a third", home.TrueForAll(part => part is >= 0.2 and <= 0.5), Shares(home));

        var first = hard.ConvertAll(game => game.FirstAttack);
        Tell("first attack on Hard", "<= 20 min", first.Max() <= 20, $"{string.Join(", ", first)} min");

        foreach (var (name, games, most) in new[] { ("Normal", normal, 12), ("Hard", hard, 20) })
        {
            var busiest = games.ConvertAll(game => game.BusiestHalfHour);
            Tell($"attacks in the busiest half hour on {name}", $"<= {most}", busiest.Max() <= most, string.Join(", ", busiest));
            var answerable = games.ConvertAll(game => game.Answerable);
            Tell("  that he had the money to repel", "> 50%", answerable.TrueForAll(part => part > 0.5), Shares(answerable));
        }

        var surprises = evenings.Sum(games => games.Sum(game => game.Surprises));
        Tell("attacks without a warning", "0", surprises == 0, $"{surprises}");
        Tell(
            "largest rivals after two hours",
            "8 to 22",
            normal.TrueForAll(game => game.Rivals is [>= 8 and <= 22, ..]),
            string.Join(", ", normal.Select(game => game.Rivals.FirstOrDefault())));

        var wait = normal.Max(game => game.LongestWait);
        Tell("longest time without something to buy, in an evening", "<= 60 s", wait <= 60, $"{wait} s");
    }

    private static double Mean(IEnumerable<PaperEvening> games) =>
        games.Average(game => game.WonAfter is > 0 and var second ? second : Minutes * 60);

    private static string Times(IEnumerable<PaperEvening> games) =>
        string.Join(", ", games.Select(game => game.WonAfter is > 0 and var second ? $"{second / 60}" : "never")) + " min";

    private static string Shares(IEnumerable<double> parts) =>
        string.Join(", ", parts.Select(part => part.ToString("0.0%", CultureInfo.InvariantCulture)));

    private void Tell(string goal, string wanted, bool isReached, string now) =>
        output.WriteLine($"{goal,-62} {wanted,-14} {(isReached ? " " : "!")} {now}");
}
