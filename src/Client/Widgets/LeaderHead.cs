using System.Numerics;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Values;
using Game.World.Countries;

namespace Client.Widgets;

/// <summary>The head of a card with a person: his country, his portrait before it, and a few words beside him.</summary>
public static class LeaderHead
{
    private const float Edge = 33;

    /// <summary>Units of the screen by which the portrait reaches out of the picture.</summary>
    public const float Below = 28;

    /// <summary>Adds it to the picture of the card, whose title then stands <see cref="Below"/> it.</summary>
    public static void Compose<T>(
        PopUpCard card, FactsView<T> view, Fact<T, IGameCountryData?> country, Fact<T, Picture?> portrait, params IEnumerable<Widget> words)
        where T : class
    {
        view.Follow(CountryInfoFacts.Title.Of(CountryFacts.Info).Of(country), picture => card.Picture = picture);
        card.View.Add(new Box
        {
            Anchors = Anchors.BottomLeft,
            Offset = new Vector2(Edge, -39),
            Width = 138,
            Height = 170,
            Style = new BoxStyle { Fill = Theme.Panel, Edge = Theme.EdgeBright, Radius = 14 },
            Children = [view.Show(portrait, new Image { Width = 132, Height = 164, Radius = 12, Anchors = Anchors.Centre })],
        });
        card.View.Add(new Column { Anchors = Anchors.BottomLeft, Offset = new Vector2(192, 14), Gap = 4, Children = [.. words] });
        card.TitleText.Margin = new Edges(0, Below, 0, 0);
    }

    /// <summary>The same without a person: a sign before the player's home.</summary>
    public static void Compose(PopUpCard card, WorldSources world, Image sign)
    {
        card.Picture = world.Catalogue.GetCountrySettingsDataByKey(world.Me.BaseCountryKey)?.CountryTitleFullImage;
        (sign.Width, sign.Height, sign.Anchors) = (62, 62, Anchors.Centre);
        card.View.Add(new Box
        {
            Anchors = Anchors.BottomLeft,
            Offset = new Vector2(Edge, -14),
            Width = 96,
            Height = 96,
            Style = BoxStyles.Mark with { Radius = 14 },
            Children = [sign],
        });
    }

    /// <summary>The line with the flag.</summary>
    public static Row Title<T>(FactsView<T> view, Fact<T, IGameCountryData?> country, Fact<T, string?> title)
        where T : class => new()
    {
        Gap = 12,
        Children =
        [
            view.Show(CountryFacts.Flag.Of(country), new Flag { Width = 36, Height = 27 }),
            view.Show(title, new Label { Style = Text.Thing }),
        ],
    };
}
