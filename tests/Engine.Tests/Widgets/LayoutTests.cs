using System.Numerics;
using Driver;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Logging;

namespace Engine.Tests.Widgets;

public sealed class LayoutTests : IDisposable
{
    private readonly Player _player = new(1920, 1080);

    public void Dispose() => _player.Dispose();

    /// <summary>Left, top, width and height on a screen of 1920 × 1080.</summary>
    [Theory]
    [MemberData(nameof(Placings))]
    public void A_widget_stands_where_its_anchors_hold_it(Widget widget, float[] expected)
    {
        _player.Show(new Canvas { Children = [widget] });

        Assert.Equal(expected, PlaceOf(widget));
    }

    public static TheoryData<Widget, float[]> Placings => new()
    {
        { new Block(), [0, 0, 1920, 1080] },
        { new Block { Margin = 10 }, [10, 10, 1900, 1060] },
        { new Block { Width = 100, Height = 50 }, [910, 515, 100, 50] },
        { new Block { Width = 100, Height = 50, Anchors = Anchors.TopLeft, Offset = new Vector2(20, -30) }, [20, 30, 100, 50] },
        { new Block { Width = 100, Height = 50, Anchors = Anchors.BottomRight, Margin = 16 }, [1804, 1014, 100, 50] },
        { new Block { Height = 60, Anchors = Anchors.TopEdge }, [0, 0, 1920, 60] },
        { new Block { AspectRatio = 1 }, [420, 0, 1080, 1080] },
    };

    [Fact]
    public void A_row_shares_out_the_room_that_is_left()
    {
        var (icon, name, button) = (new Block { Width = 40, Height = 40 }, new Block { Grow = 1 }, new Block { Width = 100, Height = 60 });
        var row = new Row { Width = 500, Height = 100, Gap = 10, Padding = 20, Anchors = Anchors.TopLeft, Children = [icon, name, button] };
        _player.Show(new Canvas { Children = [row] });

        Assert.Equal([20, 30, 40, 40], PlaceOf(icon));
        Assert.Equal(70, PlaceOf(name)[0]);
        Assert.Equal(300, PlaceOf(name)[2]);
        Assert.Equal([380, 20, 100, 60], PlaceOf(button));
    }

    [Fact]
    public void Anchors_that_a_row_takes_no_notice_of_are_told_once()
    {
        var log = LoggingSystem.Listen();
        var tag = new Block { Name = "Tag", Width = 10, Height = 10, Anchors = Anchors.Right };
        var ribbon = new Block { Name = "Ribbon", Width = 10, Height = 10, Anchors = Anchors.Right, Floats = true };
        var row = new Row { Anchors = Anchors.TopLeft, Children = [tag, ribbon] };
        _player.Show(new Canvas { Children = [row] });

        row.Gap = 5;
        _player.Frame();

        Assert.Contains("Tag", Assert.Single(log.Entries).Text, StringComparison.Ordinal);
    }

    [Fact]
    public void A_column_is_as_high_as_its_visible_content_and_counts_from_the_top()
    {
        var (first, hidden, last) = (new Block { Height = 30 }, new Block { Height = 1000, Active = false }, new Block { Height = 50 });
        var column = new Column { Width = 200, Gap = 5, Anchors = Anchors.TopLeft, Children = [first, hidden, last] };
        _player.Show(new Canvas { Children = [column] });

        Assert.Equal([0, 0, 200, 85], PlaceOf(column));
        Assert.Equal([0, 35, 200, 50], PlaceOf(last));

        hidden.Active = true;
        _player.Frame();

        Assert.Equal(1090, column.Size.Y);
    }

    [Fact]
    public void A_sheet_that_opens_again_is_laid_out_only_where_it_has_changed()
    {
        var (first, hidden, last) = (new Block { Height = 30 }, new Block { Height = 40, Active = false }, new Block { Height = 50 });
        var still = new Measured();
        var box = new Widget
        {
            Width = 300,
            Height = 400,
            Children = [new Column { Anchors = Anchors.TopLeft, Width = 200, Children = [first, hidden, last] }],
        };
        var sheet = new Widget { Children = [box, new Column { Anchors = Anchors.TopRight, Children = [still] }] };
        _player.Show(new Canvas { Children = [sheet] });
        var measured = still.Times;

        sheet.Active = false;
        _player.Frame();
        first.Height = 60;
        hidden.Active = true;
        sheet.Active = true;
        _player.Frame();

        Assert.Equal([810, 440, 200, 50], PlaceOf(last));
        Assert.Equal(measured, still.Times);
    }

    [Fact]
    public void A_row_that_wraps_goes_on_below()
    {
        var tags = Enumerable.Range(0, 5).Select(_ => new Block { Width = 40, Height = 20 }).ToArray();
        var row = new Row { Wraps = true, Width = 100, Gap = 10, Anchors = Anchors.TopLeft, Children = [.. tags] };
        _player.Show(new Canvas { Children = [row] });

        Assert.Equal([0, 30, 40, 20], PlaceOf(tags[2]));
        Assert.Equal(80, row.Size.Y);
    }

    [Fact]
    public void A_grid_makes_equal_cells()
    {
        var cells = Enumerable.Range(0, 5).Select(_ => new Block()).ToArray();
        var grid = new Grid
        {
            Columns = 3,
            Width = 320,
            Cell = new Vector2(0, 50),
            Gap = new Vector2(10),
            Anchors = Anchors.TopLeft,
            Children = [.. cells],
        };
        _player.Show(new Canvas { Children = [grid] });

        Assert.Equal([110, 60, 100, 50], PlaceOf(cells[4]));
        Assert.Equal(110, grid.Size.Y);
    }

    [Fact]
    public void Layout_now_gives_final_sizes_in_the_same_call()
    {
        var (list, outer) = (new Column(), new Column { Anchors = Anchors.TopLeft });
        outer.Add(list);
        _player.Show(new Canvas { Children = [outer] });
        var row = new Block { Width = 120, Height = 33 };
        list.Add(row);
        Assert.False(row.HasSize);

        list.LayoutNow();

        Assert.Equal(new Vector2(120, 33), list.Size);
        Assert.Equal(new Vector2(120, 33), outer.Size);
    }

    [Fact]
    public void A_widget_that_was_moved_stays_there_when_its_screen_is_laid_out_anew()
    {
        var icon = new Block { Width = 10, Height = 10, Anchors = Anchors.BottomLeft };
        var canvas = new Canvas { Children = [icon] };
        _player.Show(canvas);

        icon.Position = new Vector3(500, 300, 0);
        canvas.LayoutChanged();
        _player.Frame();

        Assert.Equal(new Vector2(500, 300), icon.Offset);
        Assert.Equal(new Vector3(500, 300, 0), icon.Position);
    }

    [Fact]
    public void A_mark_on_the_map_can_be_framed_on_the_screen()
    {
        var mark = new Block { Width = 4, Height = 2 };
        var frame = new Block();
        var camera = new Engine.Display.Camera { VisibleHeight = 108, Position = new Vector3(10, 20, 0) };
        _player.Show(camera, new SceneObject { Position = new Vector3(10, 20, 87), Children = [mark] }, new Canvas { Children = [frame] });

        var (min, max) = frame.BoundsOf(mark);

        Assert.Equal(new Vector2(-20, -10), min);
        Assert.Equal(new Vector2(20, 10), max);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_widget_that_fails_keeps_its_neighbours_in_their_places(bool inMeasure)
    {
        var log = LoggingSystem.Listen();
        var (before, after) = (new Block { Height = 30 }, new Block { Height = 30 });
        var column = new Column
        {
            Width = 200,
            Anchors = Anchors.TopLeft,
            Children = [before, new Failing { InMeasure = inMeasure }, after],
        };
        _player.Show(new Canvas { Children = [column] });
        Assert.Equal([0, 30, 200, 30], PlaceOf(after));

        before.Height = 50;
        _player.Frame();

        Assert.Equal([0, 50, 200, 30], PlaceOf(after));
        Assert.Single(log.Errors, error => error.Line.Contains(nameof(Failing), StringComparison.Ordinal)
            && error.Severity == LogSeverity.Error);
    }

    private static float[] PlaceOf(Widget widget)
    {
        var corner = widget.ToScreen((new Vector2(0, 1) - widget.Pivot) * widget.Size);
        return [MathF.Round(corner.X), MathF.Round(1080 - corner.Y), MathF.Round(widget.Size.X), MathF.Round(widget.Size.Y)];
    }

    private sealed class Failing : Widget
    {
        public bool InMeasure { get; init; }

        protected override Vector2 MeasureContent(Vector2 room) =>
            InMeasure ? throw new InvalidOperationException("no size") : Vector2.Zero;

        protected override void ArrangeContent() => throw new InvalidOperationException("no places");
    }

    /// <summary>Counts how often it is asked for its size.</summary>
    private sealed class Measured : Widget
    {
        public int Times { get; private set; }

        protected override Vector2 MeasureContent(Vector2 room)
        {
            Times++;
            return new Vector2(10);
        }
    }
}
