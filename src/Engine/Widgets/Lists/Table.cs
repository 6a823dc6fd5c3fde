using Engine.Objects;
using Engine.Widgets.Texts;
using Foundation.Texts;

namespace Engine.Widgets;

/// <summary>A table of any length, sorted by the titles of its columns. Only the rows that show exist.</summary>
/// <typeparam name="T">What one row is about.</typeparam>
public sealed class Table<T> : Column
{
    private readonly Cells<T>[] _cells;
    private readonly TableColumn[] _columns;
    private readonly SortTitle?[] _titles;
    private readonly VirtualList _list;
    private T[] _items = [];

    /// <summary>How many groups stand above each row.</summary>
    private int[] _groups = [];
    private int _sorted = -1;
    private bool _isAscending;

    public Table(params Cells<T>[] cells)
    {
        _cells = cells;
        _columns = [.. cells.Select(cell => cell.Column)];
        _titles = new SortTitle?[cells.Length];
        _list = new VirtualList(MakeRow, ShowRow) { Grow = 1 };
        _list.OnScrolled += NameGroups;
        Add(MakeHeader());
        Add(_list);
    }

    public event Action<T>? OnRowClicked;

    public VirtualList List => _list;

    public float RowHeight
    {
        get => _list.RowHeight;
        set
        {
            _list.RowHeight = value;
            _list.Refresh();
        }
    }

    /// <summary>
    /// What several rows can have in common. Where they stand together, they share a stripe, and only the uppermost in sight has the
    /// first cell.
    /// </summary>
    public Func<T, object>? GroupOf { get; init; }

    /// <summary>The rows in their given order; a chosen column sorts what is shown.</summary>
    public IReadOnlyList<T> Items
    {
        get;
        set
        {
            field = value;
            Sort();
        }
    } = [];

    /// <summary>The items themselves have changed: shows their numbers anew, in the order of now.</summary>
    public void Refresh() => Sort();

    /// <summary>Sorts by a column, largest first; again turns the order round, as the player's clicks do.</summary>
    public void SortBy(int column)
    {
        _isAscending = _sorted == column && !_isAscending;
        _sorted = column;
        for (var i = 0; i < _titles.Length; i++)
            _titles[i]?.IsAscending = i == column ? _isAscending : null;
        Sort();
    }

    /// <summary>For columns that need more or less room than before.</summary>
    public void SetWidth(int column, float width)
    {
        if (_columns[column].Width == width)
            return;

        // All rows read it from here.
        _columns[column] = _columns[column] with { Width = width };
        foreach (var row in (IEnumerable<SceneObject>)[Children[0], .. _list.Content?.Children ?? []])
            ((Widget)row).LayoutChanged();
    }

    private TableRow MakeHeader()
    {
        var header = new TableRow { Columns = _columns, Height = 44 };
        for (var i = 0; i < _cells.Length; i++)
        {
            var column = i;
            if (_cells[i].Key == null)
            {
                header.Add(new Label
                {
                    Term = _columns[i].Title,
                    Text = _columns[i].Title,
                    Style = Text.Caption,
                    Align = _columns[i].Align,
                });
                continue;
            }

            var title = new SortTitle { Term = _columns[i].Title, Caption = _columns[i].Title, Align = _columns[i].Align };
            title.OnClick += () => SortBy(column);
            _titles[i] = title;
            header.Add(title);
        }

        return header;
    }

    private void Sort()
    {
        _items = [.. Items];
        if (_sorted >= 0 && _cells[_sorted].Key is { } key)
        {
            var order = ReadersOrder<IComparable>.Default;
            _items = [.. _isAscending ? Items.OrderBy(key, order) : Items.OrderByDescending(key, order)];
        }

        _groups = new int[_items.Length];
        for (var i = 1; i < _items.Length; i++)
            _groups[i] = _groups[i - 1] + (GroupOf is not null && GroupOf(_items[i]).Equals(GroupOf(_items[i - 1])) ? 0 : 1);

        _list.Count = _items.Length;
        _list.Refresh();
    }

    private Widget MakeRow()
    {
        var row = new ItemRow(this) { Columns = _columns };
        foreach (var cell in _cells)
            row.Add(cell.Make());
        return row;
    }

    private void ShowRow(Widget widget, int index)
    {
        var row = (ItemRow)widget;
        row.IsStriped = _groups[index] % 2 == 1;
        (row.Index, row.Item) = (index, _items[index]);
        for (var i = 0; i < _cells.Length; i++)
            ShowCell(_cells[i], (Widget)row.Children[i], row.Item);

        NameGroup(row);
    }

    private void NameGroups()
    {
        if (GroupOf is null || _list.Content is not { } rows)
            return;

        for (var i = 0; i < rows.Children.Count; i++)
            if (rows.Children[i] is ItemRow { Active: true } row)
                NameGroup(row);
    }

    private void NameGroup(ItemRow row)
    {
        var uppermost = (int)MathF.Round(_list.Scrolled.Y / RowHeight);
        var isNamed = row.Index == uppermost || row.Index == 0 || _groups[row.Index] != _groups[row.Index - 1];
        ((Widget)row.Children[0]).Alpha = isNamed ? 1 : 0;
    }

    private static void ShowCell(Cells<T> column, Widget cell, T item)
    {
        if (cell.HasFailedLayout)
            cell.Active = true;

        try
        {
            column.Show(cell, item);
        }
        catch (Exception error)
        {
            // The cell is hidden, since it may still show parts of the item before.
            cell.LayoutFailed(error);
            cell.Active = false;
        }
    }

    private sealed class ItemRow : TableRow, Input.IPressTarget
    {
        private readonly Table<T> _table;

        public ItemRow(Table<T> table)
        {
            _table = table;
            CatchesPointer = true;
        }

        public int Index { get; set; }

        public T Item { get; set; } = default!;

        void Input.IPressTarget.Clicked(Input.Pointer pointer) => _table.OnRowClicked?.Invoke(Item);
    }
}

/// <summary>One column of a table: how wide it is and what stands above it.</summary>
/// <param name="Title">The name of a text, or the text itself.</param>
/// <param name="Width">In units; 0 takes a share of what the others leave.</param>
/// <param name="Share">How large that share is.</param>
public sealed record TableColumn(string Title, float Width = 0, float Share = 1, TextAlign Align = TextAlign.Start);

/// <summary>The cells of one column: how an empty one is built, filled and sorted.</summary>
/// <param name="Make">Builds an empty cell.</param>
/// <param name="Show">Fills a cell with an item.</param>
/// <param name="Key">What the column is sorted by; null can't be sorted.</param>
public sealed record Cells<T>(TableColumn Column, Func<Widget> Make, Action<Widget, T> Show, Func<T, IComparable>? Key = null)
{
    /// <summary>A column of plain texts.</summary>
    public static Cells<T> Texts(TableColumn column, Func<T, string> text, Func<T, IComparable>? key = null, TextStyle? style = null) =>
        new(
            column,
            () => new Label { Style = style ?? Text.Body, Align = column.Align },
            (cell, item) => ((Label)cell).Text = text(item),
            key);
}
