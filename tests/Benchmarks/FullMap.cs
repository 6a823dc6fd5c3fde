using System.Numerics;
using Client.Map;
using Driver;
using Engine.Input;
using Engine.Widgets;
using Game.World.Countries;
using Game.World.Players;

namespace Benchmarks;

/// <summary>
/// The map late in a game: the player knows every country, so all names, capitals and badges are there while he drags and zooms.
/// </summary>
internal sealed class FullMap : IBenchmark
{
    public IReadOnlyList<string> Names => ["map.drag.full", "map.zoom.full", "map.room.full"];

    public IEnumerable<Figure> Run()
    {
        using var player = new Player { SeesEachFrame = true };
        player.StartWorld();
        var world = player.Program.Scenes.Active!.Container;
        var (countries, me) = (world.Get<IWorldCountriesManager>(), world.Get<IWorldPlayersManager>().GetMyPlayerData());
        foreach (var country in countries.GetAllWorldCountriesData().ToList())
            countries.ExploreCountry(me.Key, country.Key);

        var map = player.Find<GameMap>()!;
        map.Camera.FlyTo(map.World.Find("Germany")!, 0, 0.25f);
        player.MoveTo(player.Stage.Size / 2);
        player.Wait(1);

        var frame = 0;
        player.Frame(listen: () => player.Stage.Pointer.Press(PointerButton.Left, player.Stage.Keyboard));
        yield return new Figure("map.drag.full", Timing.Milliseconds(() =>
        {
            var (sin, cos) = MathF.SinCos(frame++ * 0.03f);
            player.MoveTo(player.Stage.Size / 2 + new Vector2(sin * 800, (cos - 1) * 250));
            player.Frame();
        }), "ms");
        player.Frame(listen: () => player.Stage.Pointer.Release(PointerButton.Left));

        yield return new Figure("map.zoom.full", Timing.Milliseconds(() =>
        {
            if (frame++ % 20 == 0)
                player.Stage.Pointer.Turn(frame / 100 % 2 == 0 ? 1 : -1);

            player.Frame();
        }), "ms");

        // Outside of the view, so that it isn't painted itself. But the map checks for all others whether they still have room.
        var badge = new MapMark
        {
            Place = map.World.Find("New Zealand")!.CapitalPosition,
            Content = new Widget { Width = 90, Height = 26 },
        };
        map.Add(badge);
        player.Wait(1);
        yield return new Figure("map.room.full", Timing.Milliseconds(() =>
        {
            badge.Content.Width = frame++ % 2 == 0 ? 90 : 110;
            player.Frame(0.3);
        }), "ms");
    }
}
