using Client.Views.Facts;
using Engine.Widgets;
using Game.World.Countries;

namespace Client.Widgets;

/// <summary>The first line of a small card with news from a country: which one, what has happened, and what it brings.</summary>
public static class CountryNewsHead
{
    public static Row Compose<T>(FactsView<T> news, Fact<T, IGameCountryData?> country, string term, params IEnumerable<Widget> brings)
        where T : class => Compose(news, country, CountryFacts.Name.Of(country), term, brings);

    /// <param name="name">Where it is about more than the one country whose flag is shown.</param>
    /// <inheritdoc cref="Compose{T}(FactsView{T}, Fact{T, IGameCountryData?}, string, IEnumerable{Widget})"/>
    public static Row Compose<T>(
        FactsView<T> news, Fact<T, IGameCountryData?> country, Fact<T, string?> name, string term, params IEnumerable<Widget> brings)
        where T : class => new()
    {
        Gap = 14,
        Children =
        [
            news.Show(CountryFacts.Flag.Of(country), new Flag { Width = 60, Height = 45, Radius = 4 }),
            new Column
            {
                Grow = 1,
                Children = [news.Show(name, new Label { Style = Text.Heading, Lines = 2, Smallest = 18 }), new Label { Term = term, Style = Text.Small }],
            },
            .. brings,
        ],
    };
}
