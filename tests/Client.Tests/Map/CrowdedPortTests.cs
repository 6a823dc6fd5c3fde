using System.Numerics;
using Client.Map;
using Client.Map.Finds;
using Client.Map.Marks;
using Client.Map.Units;
using Driver;
using Game.Configuration.Keys;
using Game.Military.Armies;
using Game.World.Players;

namespace Client.Tests.Map;

public sealed class CrowdedPortTests
{
    [Theory]
    [InlineData(0.15f)]
    [InlineData(0.22f)]
    public void Neither_a_submarine_nor_a_visitor_from_the_sky_lies_over_the_capital(float zoom)
    {
        using var player = new Player();
        player.StartWorld("portugal");
        var (services, map, port) = (player.Program.Scenes.Active!.Container, player.Find<GameMap>()!, World.Country("Portugal"));
        var me = services.Get<IWorldPlayersManager>().GetMyPlayerData();
        services.Get<IWorldArmyManager>().AddWorldMapArmyToPlayerCountryArmy(me.Key, me.BaseCountryKey, ArmyKeys.Submarine, 1);
        map.Camera.FlyTo(port.CapitalPosition, 0, zoom);
        var ufo = player.Find<UfoObject>()!;
        ufo.Fly(port.CapitalPosition + new Vector2(9, 9), port.CapitalPosition + new Vector2(1.7f, 1.7f));
        player.Wait(3);

        MapMark[] marks = [player.Find<CountryCitylWorldMark>(mark => mark.CountryKey == port.Key)!, player.Find<MapUnitMark>()!, ufo.Mark];
        Assert.All(marks, mark => Assert.True(mark.Active, $"{mark} is not seen."));
        for (var i = 0; i < marks.Length; i++)
            Assert.DoesNotContain(marks[..i], other => Overlap(marks[i], other));
    }

    private static bool Overlap(MapMark one, MapMark other)
    {
        var way = Vector2.Abs(one.ScreenMiddle() - other.ScreenMiddle()) * 2;
        var size = one.Size + other.Size;
        return way.X < size.X && way.Y < size.Y;
    }
}
