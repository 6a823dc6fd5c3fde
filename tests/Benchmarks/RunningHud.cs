using System.Numerics;
using Client.Views.Facts;
using Driver;
using Engine.Widgets;
using Game.Session;
using Game.World.Records;

namespace Benchmarks;

/// <summary>A frame over the map of a paused world in which every figure of a full HUD, and of a card beside it, has run on.</summary>
internal sealed class RunningHud : IBenchmark
{
    private const int Count = 40;

    private double _number = 1000;

    public IReadOnlyList<string> Names => ["hud.run", "hud.rest"];

    public IEnumerable<Figure> Run()
    {
        using var player = new Player { SeesEachFrame = true };
        player.StartWorld();
        var scene = player.Program.Scenes.Active!;
        scene.Container.Get<IGameTimeManager>().PauseGameTime(this);

        var me = new PlayerView();
        var figure = new Figure<PlayerData>((_, _) => _number, Client.Views.Figures.Short, News.Ranks);
        var labels = Enumerable.Range(0, Count).Select(_ => me.Show(figure, new Label { Style = Text.Figure }));
        scene.Add(new Canvas
        {
            Children =
            [
                new Panel
                {
                    Anchors = Anchors.Bottom,
                    Components = [me],
                    Children = [new Grid { Columns = 10, Gap = new Vector2(20), Children = [.. labels] }],
                },
            ],
        });
        player.Wait(2);

        yield return new Figure("hud.rest", Timing.Milliseconds(() => player.Frame()), "ms");

        var news = scene.Container.Get<WorldNews>();
        yield return new Figure("hud.run", Timing.Milliseconds(() =>
        {
            _number += 101;
            news.Tell(News.Ranks);
            player.Frame();
        }), "ms");
    }
}
