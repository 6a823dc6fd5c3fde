using Game.Military.Armies;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Records;
using Worlds;

namespace Benchmarks;

/// <summary>How long it takes to work out a battle between two empires that fire at each other with all they have.</summary>
internal sealed class BattleBenchmark : IBenchmark
{
    private const int Colonies = 50;
    private const int Launchers = 5;

    public IReadOnlyList<string> Names => ["battle.compute"];

    public IEnumerable<Figure> Run()
    {
        using var game = new PaperGame();
        game.MakeWorld();
        using var played = new PlayedWorld(game);
        var countries = played.Get<IWorldCountriesManager>();
        var (me, enemy) = (game.World.Player!, countries.GetCountryOwner("france_country")!);
        var others =
            game.World.AllCountries!.Where(country => country.Key != me.BaseCountryKey && country.Key != enemy.BaseCountryKey).ToList();
        for (var colony = 0; colony < Colonies * 2; colony++)
            countries.ColonizeCountry(colony % 2 == 0 ? me : enemy, others[colony].Key);

        played.Tick();
        foreach (var country in game.World.AllCountries!)
            Arm(played, country);

        played.Tick();
        var wars = played.Get<IWorldWarManager>();
        yield return new Figure(
            "battle.compute",
            Timing.Milliseconds(() => wars.CalculateCountriesBattleResult(me.Key, enemy.BaseCountryKey), times: 500, warmUp: 500),
            "ms");
    }

    private static void Arm(PlayedWorld played, PlayerCountryData country)
    {
        var armies = played.Get<IWorldArmyManager>();
        var owner = played.Get<IWorldCountriesManager>().GetCountryOwner(country.Key)!;
        foreach (var army in country.Armies.Armies)
        {
            foreach (var unit in army.Units)
                armies.AddArmyUnitsToPlayerCountryArmy(owner, country, army, unit, 100);

            if (army is not PlayerWorldMapArmyData)
                continue;

            armies.AddWorldMapArmyToPlayerCountryArmy(owner.Key, country.Key, army.Key, Launchers);
            for (var id = 0; id < Launchers; id++)
                owner.WorldUnits.AllWorldUnits.Add(new PlayerWorldArmyUnitData
                {
                    Id = id,
                    ArmyKey = army.Key,
                    CountryKey = country.Key,
                    PlayerOwner = owner.Key,
                });
        }
    }
}
