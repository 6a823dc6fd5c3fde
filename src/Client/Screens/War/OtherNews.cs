using Client.Views;
using Client.Views.Facts;
using Engine.Widgets;
using Engine.Widgets.Texts;

namespace Client.Screens.War;

/// <summary>What has happened together and shares a card: all but the one on show, as buttons that take its place.</summary>
internal sealed class OtherNews<T> : Column
    where T : notnull
{
    /// <summary>More wouldn't fit on the screen.</summary>
    private const int Most = 3;

    private static readonly ControlLook Look = ButtonLook.Answer with { Height = 46 };

    private readonly FightsFold _fights;

    /// <param name="fights">Take its room on the screen as long as they are unfolded.</param>
    public OtherNews(FightsFold fights)
    {
        (Gap, Margin, _fights) = (6, new Edges(0, 12, 0, 0), fights);
        fights.OnUnfolded += MakeRoom;
    }

    /// <summary>What a button says, and at its end what comes of it.</summary>
    public required Func<T, (string Caption, string Outcome, bool IsBad)> Describe { get; init; }

    /// <summary>Gets the chosen one, and all others.</summary>
    public required Action<T, IReadOnlyList<T>> Choose { get; init; }

    public void Show(WorldSources world, T shown, IReadOnlyList<T> others)
    {
        foreach (var old in Children.ToArray())
            old.Destroy();

        foreach (var other in others.Take(Most))
        {
            var (caption, outcome, isBad) = Describe(other);
            var button = new Button
            {
                Look = Look,
                Padding = new Edges(16, 0),
                Children =
                [
                    new Row
                    {
                        Gap = 16,
                        Children =
                        [
                            new Label { Text = caption, Style = Text.Strong, Grow = 1 },
                            new Label { Text = outcome, Style = Text.Strong, Colour = isBad ? Theme.Bad : Theme.Good },
                        ],
                    },
                ],
            };

            // What was read goes to the end, so that each click brings up one that had no room yet.
            button.OnClick += () => Choose(other, [.. others.Where(one => !one.Equals(other)), shown]);
            Add(button);
        }

        if (others.Count > Most)
            Add(new Label
            {
                Text = world.Say(Terms.MoreWarnings, Figures.Whole(others.Count - Most)),
                Style = Text.Muted,
                Align = TextAlign.Middle,
            });

        MakeRoom();
    }

    private void MakeRoom() => Active = Children.Count > 0 && !_fights.IsUnfolded;
}
