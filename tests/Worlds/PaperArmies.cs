using System.Globalization;
using Game.Military.Armies;
using Game.World.Records;

namespace Worlds;

/// <summary>How strong the countries of a world are while its player only looks on, and how fast a beaten one arms again.</summary>
internal sealed class PaperArmies
{
    private const int Defeat = 20;

    private static readonly int[] Minutes = [0, 5, 10, Defeat, Defeat + 1, Defeat + 3, Defeat + 5, Defeat + 10, Defeat + 20, 60];

    public static void Print(string homeKey, IReadOnlyCollection<string> countries, TextWriter output)
    {
        using var game = new PaperGame();
        game.MakeWorld(homeKey);
        using var world = new PlayedWorld(game);
        var armies = world.Get<IWorldArmyManager>();
        var shown = game.World.AllCountries!.Where(country => countries.Contains(country.Key)).ToList();
        output.WriteLine($"{"minutes",-34}{string.Concat(Minutes.Select(minute => $"{minute,9}"))}");
        var powers = shown.ToDictionary(country => country, _ => "");
        var minutes = 0;
        if (Environment.GetEnvironmentVariable("RICH") is { } rich)
            foreach (var army in game.World.GetCountry(homeKey)!.Armies.GetAllAbstractArmies())
                foreach (var unit in army.Units)
                    unit.TotalCount = int.Parse(rich, CultureInfo.InvariantCulture);

        foreach (var minute in Minutes)
        {
            world.Play((minute - minutes) * 60);
            minutes = minute;
            foreach (var country in shown)
            {
                if (minute == Defeat)
                    powers[country] += " |";

                powers[country] += string.Create(CultureInfo.InvariantCulture, $"{PowerIn(country),8:0}{(country.CurrentOwnerPlayerKey == country.BaseOwnerPlayerKey ? ' ' : '*')}");
                if (minute == Defeat)
                    foreach (var army in country.Armies.GetAllAbstractArmies())
                        foreach (var unit in army.Units)
                            unit.TotalCount /= 10;
            }
        }

        foreach (var (country, power) in powers)
            output.WriteLine($"{country.Key.Replace("_country", ""),-34}{power}");

        float PowerIn(PlayerCountryData country) => country.Armies.GetAllAbstractArmies().Sum(army => armies.GetGameArmyData(country.Key, army.Key)?.GetCurrentAvailablePower() ?? 0);
    }
}
