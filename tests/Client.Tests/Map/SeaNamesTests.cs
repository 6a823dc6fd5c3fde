using System.Numerics;
using Client.Map;
using Driver;
using Engine.Widgets;
using Geography;

namespace Client.Tests.Map;

public sealed class SeaNamesTests
{
    [Fact]
    public void Oceans_and_seas_are_named_on_the_water_from_afar_and_from_near()
    {
        using var player = new Player();
        player.StartWorld();
        var map = player.Find<GameMap>()!;
        foreach (var zoom in (float[])[1, 0.5f, 0.25f])
        {
            map.Camera.FlyTo(new Vector2(10, 45), 0, zoom);
            player.Wait(1);
            var seen = player.FindAll<MapMark>().Where(mark => mark.AtDepth == MapDepth.Seas).ToList();
            Assert.True(seen.Count > 1, $"{seen.Count} names at zoom {zoom}");
            Assert.All(seen, name =>
            {
                var place = MapRect.At(name.Place, name.Size * name.LocalScale);
                for (var corner = 0; corner < 4; corner++)
                    Assert.True(map.World.IsWater(place.PlaceAt(corner, 2, 2)));
            });
        }

        // A treasure on its place moves a name aside.
        map.Camera.FlyTo(MapProjection.ToMap(-45, 32), 0, 0.5f);
        player.Wait(1);
        var middle = map.Camera.ToMap(player.Stage.Size / 2);
        var ocean = player.FindAll<MapMark>().Single(mark => mark.AtDepth == MapDepth.Seas && mark.Active && mark.Covers(middle));
        var treasure = new MapMark { Place = ocean.Place, Content = new Widget { Width = 40, Height = 40 } };
        map.Add(treasure);
        player.Wait(1);
        Assert.Equal((true, true, false), (treasure.Active, ocean.Active, ocean.Covers(treasure.Place)));
    }
}
