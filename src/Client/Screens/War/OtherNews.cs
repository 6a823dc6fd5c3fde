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

    private static readonly ControlLook Look = ButtonLook.Answer with { Height = 50, Text = Text.SmallStrong };

    public OtherNews() => (Gap, Margin) = (6, new Edges(0, 12, 0, 0));

    /// <summary>What a button says, and its note.</summary>
    public required Func<T, (string Caption, string Note)> Describe { get; init; }

    /// <summary>Gets the chosen one, and all others.</summary>
    public required Action<T, IReadOnlyList<T>> Choose { get; init; }

    public void Show(WorldSources world, T shown, IReadOnlyList<T> others)
    {
        foreach (var old in Children.ToArray())
            old.Destroy();

        Active = others.Count > 0;
        foreach (var other in others.Take(Most))
        {
            var (caption, note) = Describe(other);
            var button = new Button { Caption = caption, Note = note, Look = Look };
            button.OnClick += () => Choose(other, [shown, .. others.Where(one => !one.Equals(other))]);
            Add(button);
        }

        if (others.Count > Most)
            Add(new Label
            {
                Text = world.Say(Terms.MoreWarnings, Figures.Whole(others.Count - Most)),
                Style = Text.Muted,
                Align = TextAlign.Middle,
            });
    }
}
