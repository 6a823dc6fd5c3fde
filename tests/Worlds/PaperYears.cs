using System.Diagnostics;
using System.Globalization;
using Game.Military.War;
using Game.Session;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Worlds;

/// <summary>How a world develops when its player does nothing.</summary>
public sealed class PaperYears
{
    /// <summary>Seconds that a conquered country stays with its owner at least. Shorter changes would be confusing.</summary>
    private const int FewMinutes = 300;

    private readonly List<Change> _changes = [];
    private readonly Dictionary<int, int> _battlesByYear = [];
    private readonly List<string> _chronicle = [];

    public PaperYears(int seed, string homeKey, int years = 50)
    {
        using var game = PaperGame.Seeded(seed);
        game.MakeWorld(homeKey);
        using var world = new PlayedWorld(game);
        var (players, date) = (world.Get<IWorldPlayersManager>(), world.Get<IGameDateService>());
        var countries = game.World.AllCountries!.Count;
        var firstYear = date.GetCurrentDate().Year;
        var largest = 1;

        world.Get<IWorldWarManager>().OnCompletedCountryBattle += battle =>
        {
            Battles++;
            Repelled += battle.AttackCountryBattleResult.IsWin ? 0 : 1;
            var year = date.GetCurrentDate().Year - firstYear;
            _battlesByYear[year] = _battlesByYear.GetValueOrDefault(year) + 1;
        };
        world.Get<IWorldCountriesManager>().OnPlayerColonizedCountry += (country, _, owner) =>
        {
            _changes.Add(new Change(country.Key, owner.Key, game.World.TotalTime));
            largest = Math.Max(largest, SizeOf(owner));
        };

        var start = Stopwatch.GetTimestamp();
        for (var year = 1; year <= years; year++)
        {
            while (date.GetCurrentDate().Year < firstYear + year)
                world.Play(1);

            if (year is 1 or 2 or 5 || year % 10 == 0)
                _chronicle.Add(
                    $"{year,3} years: {_changes.Select(change => change.Country).Distinct().Count(),3} changed hands, "
                        + $"{Describe(players.GetAllPlayersData())}");
        }

        Seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        LargestShare = (double)largest / countries;
        Fingerprint = game.Fingerprint();
        QuietYears = Enumerable.Range(0, years).Count(year => !_battlesByYear.ContainsKey(year));
    }

    /// <summary>Of the world as it is at the end.</summary>
    public string Fingerprint { get; }

    public int Battles { get; private set; }

    public int Repelled { get; private set; }

    public int ChangedHands => _changes.Select(change => change.Country).Distinct().Count();

    /// <summary>The largest part of the world that any player has ever owned.</summary>
    public double LargestShare { get; }

    /// <summary>Years without any battle.</summary>
    public int QuietYears { get; }

    /// <summary>How often a country changed its owner twice within a few minutes.</summary>
    public int ShortReigns => _changes.GroupBy(change => change.Country)
        .Sum(reigns => reigns.Zip(reigns.Skip(1)).Count(pair => pair.Second.Time - pair.First.Time < FewMinutes));

    public double Seconds { get; }

    public void Print(TextWriter output)
    {
        foreach (var line in _chronicle)
            output.WriteLine(line);

        var busiest = _changes.GroupBy(change => change.Country).Select(reigns => reigns.Count()).DefaultIfEmpty().Max();
        output.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"     {Battles} battles, {Repelled} repelled, {_changes.Count} changes of owner, at most {busiest} of one country, "
                + $"{ShortReigns} short reigns, {QuietYears} quiet years, largest {LargestShare:0.00}, {Seconds:0.0} s"));
    }

    private static int SizeOf(PlayerData player) => player.GetAllCountriesKeys().Count;

    private static string Describe(List<PlayerData> players) => string.Join(", ", players
        .Where(player => player.ColonizedCountriesKeys.Count > 0)
        .OrderByDescending(SizeOf)
        .Take(8)
        .Select(player => $"{player.BaseCountryKey.Replace("_country", "")} {SizeOf(player)}"));

    private sealed record Change(string Country, string Owner, double Time);
}
