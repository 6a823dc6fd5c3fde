/*
 * Lays out flags, names and action of one piece of news in a row bound to a FactsView. The
 * constructor ties each widget to its fact; the owner of the row then fills them through News.
 */
using Client.Views.Facts;
using Engine.Widgets;
using Game.Events.News;

namespace Client.Widgets;

/// <summary>A piece of news in one line: a country, what it did, and to whom.</summary>
public sealed class BrakingNewsViewItem : Row
{
    public BrakingNewsViewItem()
    {
        Gap = 12;
        // The margin of -6 takes half of the gap of 12, so the action stands closer to the owner's
        // name.
        var action = News.Show(NewsFacts.Action, new Label { Style = Text.Body, Margin = new Edges(-6, 0, 0, 0) });
        News.Tint(NewsFacts.Colour, action);
        Children =
        [
            News.Show(CountryFacts.Flag.Of(NewsFacts.Owner), new Flag { Width = 32, Height = 24 }),
            News.Tint(NewsFacts.NameColour, News.Show(NewsFacts.OwnerName, new Label { Style = Text.Strong })),
            action,
            News.Show(CountryFacts.Flag.Of(NewsFacts.Target), new Flag { Width = 32, Height = 24 }),
            News.Tint(NewsFacts.NameColour, News.Show(NewsFacts.TargetName, new Label { Style = Text.Strong })),
        ];
        Add(News);
    }

    public FactsView<BreakingNewsData> News { get; } = new();
}
