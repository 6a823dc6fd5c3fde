using System.Numerics;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Values;
using Game.World.Countries;

namespace Client.Widgets;

/// <summary>The head of a card with a person: his country, his portrait before it, and a few words beside him.</summary>
public static class LeaderHead
{
    /// <summary>Units from the left edge of the card.</summary>
    private const float Edge = 33;

    /// <summary>Units of the screen by which the portrait reaches out of the picture.</summary>
    public const float Below = 28;

    /// <summary>Adds it to the picture of the card, whose title then stands <see cref="Below"/> it.</summary>
    public static void Compose<T>(
        PopUpCard card, FactsView<T> view, Fact<T, IGameCountryData?> country, Fact<T, Picture?> portrait, params IEnumerable<Widget> words)
        where T : class
    {
        view.Follow(CountryInfoFacts.Title.Of(CountryFacts.Info).Of(country), picture => card.Picture = picture);
        AddPortrait(card, view.Show(portrait, new Image()));
        card.View.Add(new Column { Anchors = Anchors.BottomLeft, Offset = new Vector2(192, -22), Gap = 4, Children = [.. words] });
    }

    /// <summary>The same for offers by the player's own people, who look glad.</summary>
    public static void Compose(PopUpCard card, WorldSources world, Picture sign)
    {
        card.Picture = LandOf(world, world.Me.BaseCountryKey);
        AddPortrait(card, new Image { Picture = ContentFacts.GladLeader.Of(PlayerFacts.Leader).Read(world, world.Me) });
        AddSign(card, new Image { Picture = sign });
    }

    /// <summary>At the corner of the portrait: the sights of a country stand at the right.</summary>
    public static void AddSign(PopUpCard card, Image sign)
    {
        (sign.Width, sign.Height, sign.Tint, sign.Anchors) = (36, 36, Theme.Gold, Anchors.Centre);
        card.View.Add(new Box
        {
            Anchors = Anchors.BottomLeft,
            Offset = new Vector2(Edge + 112, 88),
            Width = 56,
            Height = 56,
            Style = BoxStyles.Mark,
            Children = [sign],
        });
    }

    /// <summary>The same without a person: a sign before the player's home.</summary>
    public static void Compose(PopUpCard card, WorldSources world, Image sign)
    {
        card.Picture = LandOf(world, world.Me.BaseCountryKey);
        Compose(card, sign);
    }

    /// <summary>The same for another country, whose <see cref="LandOf"/> the card gets when it is known.</summary>
    public static void Compose(PopUpCard card, Image sign)
    {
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

    public static Picture? LandOf(WorldSources world, string countryKey) =>
        world.Catalogue.GetCountrySettingsDataByKey(countryKey)?.CountryTitleFullImage;

    /// <summary>Only the portrait, for a card whose picture is known later.</summary>
    public static void AddPortrait(PopUpCard card, Image portrait)
    {
        (portrait.Width, portrait.Height, portrait.Radius, portrait.Anchors) = (132, 164, 12, Anchors.Centre);
        card.View.Add(new Box
        {
            Anchors = Anchors.BottomLeft,
            Offset = new Vector2(Edge, -39),
            Width = 138,
            Height = 170,
            Style = new BoxStyle { Fill = Theme.Panel, Edge = Theme.EdgeBright, Radius = 14 },
            Children = [portrait],
        });
        card.TitleText.Margin = new Edges(0, Below, 0, 0);
    }
}
