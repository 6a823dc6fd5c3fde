using Driver;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Values;

namespace Benchmarks;

/// <summary>Tables, counting numbers and screens, as the dashboards of a long game strain them.</summary>
internal sealed class InterfaceBenchmark : IBenchmark
{
    private static readonly string[] Flags = ["flags/fr", "flags/de", "flags/es", "flags/pt", "flags/ma", "flags/jp"];

    public IReadOnlyList<string> Names => ["ui.table", "ui.numbers", "ui.open"];

    public IEnumerable<Figure> Run()
    {
        yield return new Figure("ui.table", ScrollTable(), "ms");
        yield return new Figure("ui.numbers", ChangeNumbers(), "ms");
        yield return new Figure("ui.open", OpenScreen(), "ms");
    }

    /// <summary>A frame in which a table of 10,000 rows and 12 columns is scrolled.</summary>
    private static double ScrollTable()
    {
        using var player = new Player { SeesEachFrame = true };
        var flag = new Cells<int>(
            new TableColumn("Flag", 60), () => new Flag(), (cell, row) => ((Flag)cell).Picture = new Picture(Flags[row % Flags.Length]));
        var progress = new Cells<int>(
            new TableColumn("Cycle", 160),
            () => new ProgressBar { Width = 140 },
            (cell, row) => ((ProgressBar)cell).Value = row % 100 / 100f);
        var texts = Enumerable.Range(
            0,
            9).Select(column => Cells<int>.Texts(
                new TableColumn($"Column {column}"), row => $"{row * (column + 3)}.{column}k", row => row));
        var button = new Cells<int>(
            new TableColumn("Next level", 160),
            () => new Button { Look = ButtonLook.Primary },
            (cell, row) => ((Button)cell).Caption = $"Upgrade {row}");
        var table = new Table<int>([flag, progress, .. texts, button]) { Items = [.. Enumerable.Range(0, 10_000)] };
        player.Show(new Canvas { Children = [new Panel { Margin = 40, Children = [table] }] });

        return Timing.Milliseconds(() =>
        {
            table.List.Scrolled += new System.Numerics.Vector2(0, 37);
            player.Frame();
        });
    }

    /// <summary>A frame in which 100 numbers change.</summary>
    private static double ChangeNumbers()
    {
        using var player = new Player { SeesEachFrame = true };
        var labels = Enumerable.Range(0, 100).Select(_ => new Label { Style = Text.Strong }).ToArray();
        player.Show(new Canvas
        {
            Children =
            [
                new Panel
                {
                    Margin = 40,
                    Children = [new Grid { Columns = 10, Gap = new System.Numerics.Vector2(20), Children = [.. labels] }],
                },
            ],
        });

        var balance = 0;
        return Timing.Milliseconds(() =>
        {
            balance += 7;
            for (var i = 0; i < labels.Length; i++)
                labels[i].Text = $"{(balance + i) % 1000 + 1000}.{i}k";
            player.Frame();
        });
    }

    /// <summary>From the wish to open a screen of 1,000 elements to its first picture.</summary>
    private static double OpenScreen()
    {
        using var player = new Player { SeesEachFrame = true };
        var root = new Canvas();
        player.Show(root);

        return Timing.Milliseconds(() =>
        {
            var screen = new Panel
            {
                Margin = 40,
                Children =
                [
                    new Grid
                    {
                        Columns = 10,
                        Gap = new System.Numerics.Vector2(8),
                        Children = [.. Enumerable.Range(0, 200).Select(Card)],
                    },
                ],
            };
            root.Add(screen);
            player.Frame();
            screen.Destroy();
            player.Frame();
        });
    }

    /// <summary>Five elements: the card, its row, a sign, a name and a button.</summary>
    private static SceneObject Card(int number) => new Card
    {
        Padding = 6,
        Children =
        [
            new Row
            {
                Gap = 6,
                Children =
                [
                    new Image { Picture = new Picture(Flags[number % Flags.Length]), Width = 24, Height = 18 },
                    new Label { Text = $"Country {number}", Grow = 1, Style = Text.Small },
                    new Button { Caption = "Buy", Look = ButtonLook.Plain },
                ],
            },
        ],
    };
}
