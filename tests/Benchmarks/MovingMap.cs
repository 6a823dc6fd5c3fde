using System.Numerics;
using Driver;
using Engine.Display;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Values;

namespace Benchmarks;

/// <summary>The camera glides over a world with a mark on every capital, below the panels of the screen.</summary>
internal sealed class MovingMap : IBenchmark
{
    public IReadOnlyList<string> Names => ["frame.marks"];

    public IEnumerable<Figure> Run()
    {
        using var player = new Player { SeesEachFrame = true };
        var camera = new Camera { VisibleHeight = 60 };
        var marks = Enumerable.Range(0, 200).Select(number => new SceneObject
        {
            LocalPosition = new Vector3(number % 20 * 5 - 50, number / 20 * 6 - 30, 86.5f),
            LocalScale = new Vector2(0.05f),
            Children = [Mark(number)],
        });
        var panels = Enumerable.Range(0, 12).Select(number => (SceneObject)new Panel
        {
            Anchors = Anchors.TopLeft,
            Offset = new Vector2(number % 4 * 470 + 20, number / 4 * -350 - 20),
            Children = [new Column { Children = [.. Enumerable.Range(0, 8).Select(row => new Label { Text = $"Row {row} of {number}" })] }],
        });
        player.Show([camera, .. marks, new Canvas { Children = [.. panels] }]);

        yield return new Figure("frame.marks", Timing.Milliseconds(() =>
        {
            camera.Position += new Vector3(0.01f, 0, 0);
            player.Frame();
        }), "ms");
        if (Environment.GetEnvironmentVariable("PICTURE") is { } path)
            player.SavePicture(path);
    }

    private static Box Mark(int number) => new()
    {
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
