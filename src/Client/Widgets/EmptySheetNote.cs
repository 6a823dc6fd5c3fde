using Client.Screens.Country;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Values;

namespace Client.Widgets;

/// <summary>What stands where a list has nothing to show yet: a land, and in its corner a card that says what will stand there.</summary>
public sealed class EmptySheetNote : Widget
{
    /// <param name="more">Stands below the text, such as a button that leads on.</param>
    public EmptySheetNote(CountryScenery sight, Picture icon, string term, params ReadOnlySpan<Widget> more)
    {
        var words = new Column
        {
            Gap = 14,
            Across = Alignment.Start,
            Children = [new Label { Term = term, Style = Text.Name with { LineHeight = 1.35f }, Lines = 0, MaxWidth = 520 }, .. more],
        };
        Children =
        [
            sight,
            new Panel
            {
                Anchors = Anchors.BottomLeft,
                Margin = 16,
                Padding = new Edges(20, 18),
                Children =
                [
                    new Row
                    {
                        Gap = 16,
                        Children = [new Image { Picture = icon, Width = 48, Height = 48, Tint = Theme.Gold }, words],
                    },
                ],
            },
        ];
    }
}
