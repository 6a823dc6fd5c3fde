using System.Numerics;
using Client.Map;
using Client.Map.Ground;
using Client.Map.Names;
using Driver;
using Engine.Input;
using Engine.Widgets;
using Foundation.Storage;
using Foundation.Values;
using Geography;

namespace Benchmarks;

/// <summary>
/// The map at its fullest: 170 names, 400 badges that don't give way and 100 ships under way, while the hand rests, drags and zooms.
/// </summary>
internal sealed class MapCrowd : IBenchmark
{
    private const int Badges = 400;
    private const int Ships = 100;

    private readonly GroundPlan _plan = new(WorldMap.Load(ContentFolder.File(WorldMap.File)));

    public IReadOnlyList<string> Names => ["map.crowd.rest", "map.crowd.drag", "map.crowd.zoom", "map.crowd.4k"];

    public IEnumerable<Figure> Run()
    {
        var (rest, drag, zoom) = Measure(1280, 720);
        yield return new Figure("map.crowd.rest", rest, "ms");
        yield return new Figure("map.crowd.drag", drag, "ms");
        yield return new Figure("map.crowd.zoom", zoom, "ms");

        var large = Measure(3840, 2160);
        yield return new Figure("map.crowd.4k", Math.Max(large.Resting, Math.Max(large.Dragging, large.Zooming)), "ms");
    }

    private (double Resting, double Dragging, double Zooming) Measure(int width, int height)
    {
        using var player = new Player(width, height) { SeesEachFrame = true };
        var map = new GameMap(_plan);
        var ships = Fill(map);
        player.Show(map);
        map.Camera.FlyTo(map.World.Find("Germany")!, 0, 0.25f);
        player.MoveTo(player.Stage.Size / 2);
        player.Wait(1);
        if (Environment.GetEnvironmentVariable("PICTURE") is { } path)
            player.SavePicture($"{path}{width}.png");

        var frame = 0;
        var rest = Timing.Milliseconds(Sail);

        player.Frame(listen: () => player.Stage.Pointer.Press(PointerButton.Left, player.Stage.Keyboard));
        var drag = Timing.Milliseconds(() =>
        {
            var (sin, cos) = MathF.SinCos(frame * 0.03f);
            player.MoveTo(player.Stage.Size / 2 + new Vector2(sin * 800, (cos - 1) * 250));
            Sail();
        });
        player.Frame(listen: () => player.Stage.Pointer.Release(PointerButton.Left));

        var zoom = Timing.Milliseconds(() =>
        {
            if (frame % 20 == 0)
                player.Stage.Pointer.Turn(frame / 100 % 2 == 0 ? 1 : -1);

            Sail();
        });
        return (rest, drag, zoom);

        void Sail()
        {
            frame++;
            foreach (var ship in ships)
                ship.LocalPosition += new Vector3(frame / 200 % 2 == 0 ? 0.02f : -0.02f, 0, 0);

            player.Frame();
        }
    }

    private static List<Sprite> Fill(GameMap map)
    {
        var countries = map.World.Countries;
        foreach (var country in countries)
        {
            map.Ground.SetColour(country, new Colour((byte)(country.Index * 5), (byte)(country.Index * 7), 120));
            map.Add(new CountryName(map, country));
        }

        var provinces = map.World.Provinces;
        for (var i = 0; i < Badges; i++)
        {
            map.Add(new MapMark
            {
                Place = i < countries.Count ? countries[i].CapitalPosition : provinces[i * 7919 % provinces.Count].Center,
                TakesRoom = false,
                Content = Badge(i),
            });
        }

        var ships = new List<Sprite>();
        for (var i = 0; i < Ships; i++)
        {
            var ship = new Sprite
            {
                Picture = new Picture("icons/cargo-ship"),
                LocalScale = new Vector2(1.5f),
                LocalPosition = new Vector3(provinces[i * 104729 % provinces.Count].Center, MapDepth.BackgroundShips),
            };
            ships.Add(ship);
            map.Add(ship);
        }

        return ships;
    }

    private static Box Badge(int number) => new()
    {
        Style = BoxStyles.Mark,
        Padding = 6,
        Children =
        [
            new Row
            {
                Gap = 6,
                Children =
                [
                    new Image { Picture = new Picture("flags/fr"), Width = 24, Height = 18 },
                    new Label { Text = $"Capital {number}", Style = Text.Small },
                ],
            },
        ],
    };
}
