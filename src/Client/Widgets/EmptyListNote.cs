using Client.Screens.Country;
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
            IconImage,
            new Label { Term = term, Style = Text.Muted with { LineHeight = 1.5f }, Lines = 0, MaxWidth = 560, Align = TextAlign.Middle },
        ];
        IconImage.Picture = icon;
    }

    public Image IconImage { get; } = new() { Width = 64, Height = 64, Tint = Theme.EdgeBright };
}

/// <summary>The same where the list would fill most of a sheet: a card in front of a land.</summary>
public sealed class EmptySheetNote : Widget
{
    /// <param name="more">Stands below the text, such as a button that leads on.</param>
    public EmptySheetNote(CountryScenery sight, Picture icon, string term, params ReadOnlySpan<Widget> more)
    {
        var note = new EmptyListNote(icon, term) { IconImage = { Tint = Theme.Gold } };
        foreach (var part in more)
            note.Add(part);

        Children = [sight, new Panel { Anchors = Anchors.Centre, Padding = new Edges(48, 36), Children = [note] }];
    }
}
