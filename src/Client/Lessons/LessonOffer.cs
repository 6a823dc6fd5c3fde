using Engine.Widgets;

namespace Client.Lessons;

/// <summary>Offers a lesson at the edge of the map. The game goes on, and nobody has to answer.</summary>
public sealed class LessonOffer : Panel
{
    public LessonOffer(string title, string about)
    {
        (Width, Padding) = (372, new Edges(20, 14));
        Add(new Column
        {
            Gap = 12,
            Children =
            [
                new Column { Gap = 2, Children = [new Label { Term = title, Style = Text.Strong }, new Label { Term = about, Style = Text.Small, Lines = 0 }] },
                new Row { Gap = Theme.Gap, Along = Alignment.Fill, Children = [RefuseButton, AcceptButton] },
            ],
        });
        Add(new Appearing());
        Add(new ComesUnasked());
    }

    public Button AcceptButton { get; } = new() { Term = Terms.ShowMe, Look = ButtonLook.Primary };

    public Button RefuseButton { get; } = new() { Term = Terms.KnowSuchGames, Look = ButtonLook.Plain };
}
