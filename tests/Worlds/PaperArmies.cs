using System.Globalization;
using Game.Military.Armies;
using Game.World.Records;

namespace Worlds;

/// <summary>
/// How strong countries become while their player does nothing, and how fast they arm again after losing nine tenths of their soldiers.
/// </summary>
internal static class PaperArmies
{
    private const int Defeat = 20;
    private const int PartLeft = 10;

    private static readonly int[] Minutes = [0, 5, 10, Defeat, Defeat + 1, Defeat + 3, Defeat + 5, Defeat + 10, Defeat + 20, 3 * Defeat];

    public static void Print(string homeKey, IReadOnlyCollection<string> countryKeys, TextWriter output)
    {
        using var game = new PaperGame();
        game.MakeWorld(homeKey);
        using var world = new PlayedWorld(game);
        var armies = world.Get<IWorldArmyManager>();
        var countries = game.World.AllCountries!.Where(country => countryKeys.Contains(country.Key)).ToList();
        output.WriteLine($"{"minutes",7}{string.Concat(countries.Select(country => $"{country.Key.Replace("_country", ""),25}"))}");
        for (var i = 0; i < Minutes.Length; i++)
        {
            world.Play((Minutes[i] - Minutes[Math.Max(i - 1, 0)]) * 60);
            output.WriteLine($"{Minutes[i],7}{string.Concat(countries.Select(Describe))}");
            if (Minutes[i] == Defeat)
                countries.ForEach(Beat);
        }

        string Describe(PlayerCountryData country)
        {
            var powers = country.Armies
                .GetAllAbstractArmies()
                .ConvertAll(army => armies.GetGameArmyData(country.Key, army.Key)!.GetCurrentAvailablePower());
            var isColony = country.CurrentOwnerPlayerKey != country.BaseOwnerPlayerKey;
            return string.Create(
                CultureInfo.InvariantCulture,
                $"{(isColony ? "colony " : "")}{powers.Sum():0} "
                    + $"({string.Join('/', powers.Select(power => $"{100 * power / powers.Sum():0}"))})")
                    .PadLeft(25);
        }
    }

    private static void Beat(PlayerCountryData country)
    {
        foreach (var unit in country.Armies.GetAllAbstractArmies().SelectMany(army => army.Units))
            unit.TotalCount /= PartLeft;
    }
}
