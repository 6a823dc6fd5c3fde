using System.Numerics;
using Driver;
using Engine.Input;
using Engine.Widgets;
using Foundation.Logging;

namespace Engine.Tests.Widgets;

public sealed class ListTests : IDisposable
{
    private readonly Player _player = new();

    [Fact]
    public void A_list_of_ten_thousand_rows_has_only_those_that_show()
    {
        var made = 0;
        var list = new VirtualList(() => new Label { Name = $"{++made}" }, (row, index) => ((Label)row).Text = $"Row {index}")
        {
            Count = 10_000,
            RowHeight = 50,
            Width = 300,
            Height = 500,
            Anchors = Anchors.Centre,
        };
        _player.Show(new Canvas { Children = [list] });
        Assert.Contains("Row 9", _player.Texts());

        list.ShowRow(7_000);
        _player.Wait(0.5);

        Assert.Contains("Row 7000", _player.Texts());
        Assert.DoesNotContain("Row 9", _player.Texts());
        Assert.Equal(6_991, list.FirstVisible);
        Assert.InRange(made, 10, 25);
    }

    [Fact]
    public void Rows_that_fold_out_push_the_others_down()
    {
        var open = -1;
        var list = new VirtualList(() => new Label(), (row, index) => ((Label)row).Text = $"Row {index}")
        {
            Count = 20,
            HeightOf = index => index == open ? 180 : 50,
            Width = 300,
            Height = 200,
            Anchors = Anchors.Centre,
        };
        _player.Show(new Canvas { Children = [list] });

        open = 1;
        list.Refresh();
        _player.Frame();

        Assert.Equal(["Row 0", "Row 1"], _player.Texts());
    }

    [Fact]
    public void A_row_makes_room_for_a_text_that_comes_later()
    {
        List<Label> prices = [];
        var list = new VirtualList(
            () =>
            {
                var price = new Label();
                prices.Add(price);
                return new Widget { Children = [new Row { Children = [new Label { Text = "Denmark", Grow = 1 }, price] }] };
            },
            (_, _) => { })
        {
            Count = 3,
            RowHeight = 50,
            Width = 300,
            Height = 200,
            Anchors = Anchors.Centre,
        };
        _player.Show(new Canvas { Children = [list] });

        prices[0].Text = "1.2k$";
        _player.Frame();

        Assert.False(prices[0].IsCut);
    }

    [Fact]
    public void A_list_that_grows_short_shows_what_is_left()
    {
        var list = new VirtualList(() => new Label(), (row, index) => ((Label)row).Text = new string('x', index + 1))
        {
            Count = 170,
            RowHeight = 50,
            Width = 300,
            Height = 200,
            Anchors = Anchors.Centre,
        };
        _player.Show(new Canvas { Children = [list] });
        list.ShowRow(160);
        _player.Frame();

        foreach (var left in new[] { 39, 6, 2 })
        {
            list.Count = left;
            _player.Frame();
            _player.Frame();
            Assert.Contains(new string('x', left), _player.Texts());
        }

        Assert.Equal(["x", "xx"], _player.Texts());
    }

    [Fact]
    public void A_list_without_a_height_of_its_own_grows_with_its_rows()
    {
        var list = new VirtualList(() => new Label(), (row, index) => ((Label)row).Text = $"Row {index}") { RowHeight = 50 };
        _player.Show(new Canvas { Children = [new Column { Width = 300, Height = 200, Children = [list] }] });

        list.Count = 3;
        _player.Frame();

        Assert.Equal(["Row 0", "Row 1", "Row 2"], _player.Texts());
    }

    [Fact]
    public void The_wheel_and_the_mouse_move_a_scroll_area_up_to_its_ends()
    {
        var area = new ScrollArea { Width = 200, Height = 200, Anchors = Anchors.Centre, Content = new Widget { Height = 500 } };
        _player.Show(new Canvas { Children = [area] });
        Assert.Equal(1, area.NormalizedPosition.Y);

        _player.MoveTo(area);
        _player.Turn(-1);
        _player.Wait(0.3);
        Assert.Equal(90, area.Scrolled.Y);

        _player.Drag(area, new Vector2(0, 60));
        Assert.Equal(150, area.Scrolled.Y, 0.5f);

        _player.Drag(area, new Vector2(0, 400));
        Assert.Equal(0, area.NormalizedPosition.Y);
    }

    [Fact]
    public void New_content_leaves_nothing_of_the_old_one()
    {
        var (old, next) = (new Label { Text = "old" }, new Label { Text = "new" });
        var area = new ScrollArea { Width = 200, Height = 200, Anchors = Anchors.Centre, Content = old };
        var scene = _player.Show(new Canvas { Children = [area] });

        area.Content = next;
        _player.Frame();

        Assert.Equal(["new"], _player.Texts());
        Assert.Single(scene.Roots);
        Assert.False(old.IsAlive);
    }

    [Fact]
    public void A_table_is_sorted_as_a_reader_looks_things_up()
    {
        string[] names = ["Zambia", "Österreich", "iran", "Łódź", "Oman", "Éire", "Iraq", "Æbleland", "Estonia", "Madeira"];
        var table = new Table<string>(Cells<string>.Texts(
            new TableColumn("Name"), name => name, name => name)) { Items = names, Width = 400, Height = 900 };
        _player.Show(new Canvas { Children = [table] });

        table.SortBy(0);
        table.SortBy(0);
        _player.Frame();

        Assert.Equal(
            "Æbleland, Éire, Estonia, iran, Iraq, Łódź, Madeira, Oman, Österreich, Zambia",
            string.Join(", ", _player.Texts().Where(names.Contains)));
    }

    [Fact]
    public void A_click_on_its_title_sorts_a_table_by_a_column()
    {
        var table = new Table<(string Name, int Power)>(
            Cells<(string Name, int Power)>.Texts(new TableColumn("Country"), row => row.Name, row => row.Name),
            Cells<(string Name, int Power)>.Texts(new TableColumn("Power"), row => $"{row.Power}", row => row.Power))
        {
            Width = 600,
            Height = 400,
            Anchors = Anchors.Centre,
            Items = [("Spain", 3), ("France", 1), ("Italy", 2)],
        };
        _player.Show(new Canvas { Children = [table] });

        _player.Click("Power");
        Assert.Equal(["3", "2", "1"], Powers());

        _player.Click("Power");
        Assert.Equal(["1", "2", "3"], Powers());

        string[] Powers() =>
        [
            .. _player.FindAll<Label>()
                .Where(label => int.TryParse(label.Text, out _))
                .OrderBy(label => -label.Position.Y)
                .Select(label => label.Text),
        ];
    }

    [Fact]
    public void A_cell_that_fails_shows_nothing_and_takes_no_other_with_it()
    {
        var log = LoggingSystem.Listen();
        var populations = new Dictionary<string, int> { ["Spain"] = 47, ["Italy"] = 59 };
        var table = new Table<string>(
            Cells<string>.Texts(new TableColumn("People"), country => $"{populations[country]}"),
            Cells<string>.Texts(new TableColumn("Country"), country => country))
        {
            Width = 600,
            Height = 400,
            Anchors = Anchors.Centre,
            Items = ["Spain", "Atlantis", "Italy"],
        };
        _player.Show(new Canvas { Children = [table] });
        Assert.Equal(["People", "Country", "47", "Spain", "Atlantis", "59", "Italy"], _player.Texts());
        Assert.NotEmpty(log.Errors);

        populations["Atlantis"] = 1;
        table.Refresh();
        _player.Frame();
        Assert.Equal(["People", "Country", "47", "Spain", "1", "Atlantis", "59", "Italy"], _player.Texts());
    }

    [Fact]
    public void A_click_on_a_row_counts_though_the_list_is_shown_anew_meanwhile()
    {
        var clicked = new List<string>();
        var table = new Table<string>(Cells<string>.Texts(new TableColumn("Country"), country => country))
        {
            Width = 600,
            Height = 400,
            Anchors = Anchors.Centre,
            Items = [.. Enumerable.Range(0, 40).Select(number => $"Country {number}")],
        };
        table.OnRowClicked += clicked.Add;
        _player.Show(new Canvas { Children = [table] });
        table.List.Scrolled = new Vector2(0, 300);
        _player.Wait(1);

        _player.MoveTo(_player.WithText("Country 9"));
        _player.Frame(listen: () => _player.Stage.Pointer.Press(PointerButton.Left, _player.Stage.Keyboard));
        table.Refresh();
        _player.Frame();
        _player.Frame(listen: () => _player.Stage.Pointer.Release(PointerButton.Left));

        Assert.Equal(["Country 9"], clicked);
    }

    [Fact]
    public void The_wheel_goes_on_from_where_the_hand_left_the_list()
    {
        var list = new ScrollArea { Width = 300, Height = 300, Anchors = Anchors.Centre, Content = new Widget { Height = 3000 } };
        _player.Show(new Canvas { Children = [list] });

        _player.MoveTo(list);
        _player.Turn(-1);
        _player.Wait(0.3);
        _player.Drag(list, new Vector2(0, 100));
        _player.Turn(-1);
        _player.Wait(0.3);

        Assert.Equal(280, list.Scrolled.Y, 1f);
    }

    public void Dispose() => _player.Dispose();
}
