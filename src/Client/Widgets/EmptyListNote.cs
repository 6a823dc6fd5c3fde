using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Values;

namespace Client.Widgets;

/// <summary>A pale text in the middle of an empty list, which says what will stand there.</summary>
public sealed class EmptyListNote : Column
{
    public EmptyListNote(Picture icon, string term)
    {
        (Gap, Along, Across) = (18, Alignment.Centre, Alignment.Centre);
        Children =
        [
            new Image { Picture = icon, Width = 64, Height = 64, Tint = Theme.Edge },
            new Label { Term = term, Style = Text.Muted with { LineHeight = 1.5f }, Lines = 0, MaxWidth = 560, Align = TextAlign.Middle },
        ];
    }
}
