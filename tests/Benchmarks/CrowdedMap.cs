using System.Numerics;
using Client.Map;
using Driver;
using Game.Configuration.Keys;
using Game.Military.Armies;
using Game.Military.Units;
using Game.World.Countries;
using Game.World.Players;

namespace Benchmarks;

/// <summary>
/// The player knows the whole world and each country has units on the map, while his submarine sails and he drags the map.
/// </summary>
internal sealed class CrowdedMap : IBenchmark
{
    public IReadOnlyList<string> Names => ["map.units"];

    public IEnumerable<Figure> Run()
    {
        using var player = new Player { SeesEachFrame = true };
        player.StartWorld();
        var services = player.Program.Scenes.Active!.Container;
        var (countries, armies, map) = (services.Get<IWorldCountriesManager>(), services.Get<IWorldArmyManager>(), player.Find<GameMap>()!);
        var me = services.Get<IWorldPlayersManager>().GetMyPlayerData().Key;
        armies.AddWorldMapArmyToPlayerCountryArmy(me, "france_country", ArmyKeys.Submarine, 1);
        foreach (var country in countries.GetAllWorldCountriesData())
        {
            countries.ExploreCountry(me, country.Key);
            armies.AddWorldMapArmyToPlayerCountryArmy(country.CurrentOwnerPlayerKey!, country.Key, ArmyKeys.AirDefence, 2);
        }

        var ship = services.Get<IWorldMapUnitsManager>().GetAllPlayerWorldUnits(me).First(unit => unit.ArmyKey == ArmyKeys.Submarine);
        services.Get<IWorldUnitsMovementManager>().MoveTo(ship, map.World.Find("New Zealand")!.Harbour);
        map.Camera.FlyTo(map.World.Find("Austria")!, 0, 0.14f);
        player.Wait(2);
        if (Environment.GetEnvironmentVariable("PICTURE") is { } path)
            player.SavePicture(path);

        var way = 0f;
        yield return new Figure("map.units", Timing.Milliseconds(() =>
        {
            way += 0.1f;
            map.Camera.Show(map.Camera.Centre + new Vector2(0.05f * MathF.Sin(way), 0.02f * MathF.Cos(way)), map.Camera.Height);
            player.Frame();
        }), "ms");
    }
}
