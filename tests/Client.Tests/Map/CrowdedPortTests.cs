using System.Numerics;
using Client.Map;
using Client.Map.Finds;
using Client.Map.Marks;
using Client.Map.Units;
using Driver;
using Game.Configuration.Keys;
using Game.Military.Armies;
using Game.World.Players;
using Geography;

namespace Client.Tests.Map;

public sealed class CrowdedPortTests
{
    [Theory]
    [InlineData(0.15f)]
    [InlineData(0.22f)]
    public void A_submarine_stands_beside_the_capital_and_a_visitor_from_the_sky_hides_nothing(float zoom)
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

        var (capital, submarine) = (player.Find<CountryCitylWorldMark>(mark => mark.CountryKey == port.Key)!, player.Find<MapUnitMark>()!);
        Assert.All([capital, submarine, ufo.Mark], mark => Assert.True(mark.Active, $"{mark} is not seen."));
        Assert.False(AreaOf(capital).Overlaps(AreaOf(submarine)));
        Assert.DoesNotContain(player.FindAll<MapMark>(), mark => mark.TakesRoom && AreaOf(mark).Overlaps(AreaOf(ufo.Mark)));
    }

    private static MapRect AreaOf(MapMark mark)
    {
        var (low, high) = (mark.ToScreen(-mark.Pivot * mark.Size), mark.ToScreen((Vector2.One - mark.Pivot) * mark.Size));
        return new MapRect(low.X, low.Y, high.X, high.Y);
    }
}
