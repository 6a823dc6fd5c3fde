using System.Globalization;
using Game.Economy.Money;
using Game.Military.Armies;

namespace Worlds;

/// <summary>
/// Whether a country that a player saves for still costs the same when he has the money: in seconds of his income, and after as many
/// seconds.
/// </summary>
internal sealed class PaperTargets(PaperGame game, PlayedWorld world)
{
    private const int Pause = 20;

    /// <summary>Seconds of saving after which he gives up, and looks for something else.</summary>
    private const double Patience = 900;

    /// <summary>Seconds of income: less needs no saving, and more is out of reach.</summary>
    private static readonly (double Least, double Most) Worthwhile = (40, 1000);

    /// <summary>A price that rises by more than this factor while he saves counts as a disappointment.</summary>
    private const double RunsAway = 1.15;

    private const int Examples = 4;

    private readonly List<(int Second, Dictionary<string, Target> All, string? Wish)> _looks = [];
    private string? _wish;
    private double _wishedUntil;

    /// <summary>He keeps the same target until he has it, or has waited too long.</summary>
    public void SaveFor(string countryKey)
    {
        if (_wish is null || game.World.Player!.IsPlayerCountry(_wish) || game.World.TotalTime >= _wishedUntil)
            (_wish, _wishedUntil) = (countryKey, game.World.TotalTime + Patience);
    }

    public void Follow(int second)
    {
        if (second % Pause != 0)
            return;

        var me = game.World.Player!;
        _looks.Add((
            second,
            me.ExploringCountries!.ExploredCountries.Where(key => !me.IsPlayerCountry(key)).ToDictionary(key => key, Look),
            _wish));
    }

    public void Print(TextWriter output)
    {
        var all = new List<Saving>();
        foreach (var (second, targets, wish) in _looks)
            foreach (var (key, then) in targets)
                if (then.Price > Worthwhile.Least && then.Price < Worthwhile.Most
                    && _looks.Find(look => look.Second >= second + then.Price) is { All: { } later } look
                        && later.GetValueOrDefault(key) is { } now)
                    all.Add(new Saving(key, second, look.Second, then, now, key == wish));

        var wished = all.FindAll(saving => saving.IsWish);
        output.WriteLine($"       after the time to save for it, a country costs {Describe(all)}; if he has chosen it, {Describe(wished)}");
        foreach (var saving in wished.Where(saving => saving.Ratio > RunsAway)
            .OrderByDescending(saving => saving.Ratio)
            .DistinctBy(saving => saving.Key)
            .Take(Examples))
            output.WriteLine(saving);
    }

    private static string Describe(List<Saving> savings)
    {
        var ratios = savings.Select(saving => saving.Ratio).Order().ToList();
        return ratios.Count == 0 ? "-" : string.Create(
            CultureInfo.InvariantCulture,
            $"{ratios[ratios.Count / 4]:0.00}, {ratios[ratios.Count / 2]:0.00}, {ratios[ratios.Count * 3 / 4]:0.00} times as much, and "
                + $"{ratios.Count(ratio => ratio > RunsAway) / (double)ratios.Count:0%} of {ratios.Count} ran away");
    }

    private Target Look(string countryKey)
    {
        var (country, armies) = (game.World.GetCountry(countryKey)!, world.Get<IWorldArmyManager>());
        var units = country.Armies.GetAllAbstractArmies().SelectMany(army => armies.GetGameArmyData(countryKey, army.Key)!.Units).ToList();
        return new Target(
            country.CurrentOwnerPlayerKey!,
            PaperGeneral.PriceOnSheet(world, countryKey) / world.Get<IGameplayEconomyManager>().GetPlayerIncome(game.World.Player!),
            units.Sum(unit => unit.CurrentCount * unit.PowerPerUnit.InitialValue),
            units.Sum(unit => unit.CurrentCount * unit.PowerPerUnit.Value));
    }

    private sealed record Target(string Owner, double Price, float Soldiers, float Power);

    private sealed record Saving(string Key, int Second, int Later, Target Then, Target Now, bool IsWish)
    {
        public double Ratio => Now.Price / Then.Price;

        public override string ToString() => string.Create(
            CultureInfo.InvariantCulture,
            $"         {Key.Replace("_country", "")} {Then.Price:0} s after {Second / 60} min, {Now.Price:0} s after {Later / 60} min: "
                + $"{Now.Soldiers / Then.Soldiers:0.0} times as many soldiers, "
                + $"{Now.Power / Now.Soldiers / (Then.Power / Then.Soldiers):0.0} times as well "
                + $"drilled{(Then.Owner == Now.Owner ? "" : ", of somebody else")}");
    }
}
