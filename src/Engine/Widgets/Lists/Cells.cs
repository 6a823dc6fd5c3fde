using Engine.Widgets.Texts;

namespace Engine.Widgets;

/// <summary>The cells of one column: how an empty one is built, filled and sorted.</summary>
/// <param name="Make">Builds an empty cell.</param>
/// <param name="Show">Fills a cell with an item.</param>
/// <param name="Key">What the column is sorted by; null can't be sorted.</param>
public sealed record Cells<T>(TableColumn Column, Func<Widget> Make, Action<Widget, T> Show, Func<T, IComparable>? Key = null)
{
    /// <summary>A column of plain texts.</summary>
    public static Cells<T> Texts(TableColumn column, Func<T, string> text, Func<T, IComparable>? key = null, TextStyle? style = null) =>
        new(column, () => new Label { Style = style ?? Text.Body, Align = column.Align }, (cell, item) => ((Label)cell).Text = text(item), key);
}
