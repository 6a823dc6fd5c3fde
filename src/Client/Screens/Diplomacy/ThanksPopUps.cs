using System.Numerics;
using Client.Shell;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Game.Diplomacy;
using Game.Economy.Resources;
using Game.World.Countries;

namespace Client.Screens.Diplomacy;

/// <summary>The player has freed countries, and their people won't forget it. An empire that falls sets all of its colonies free at once.</summary>
public sealed class LiberationPopUp : AsyncSingleButtonPopUp, IInputCanClosedUI
{
    private static readonly Fact<IReadOnlyList<IGameCountryData>, IGameCountryData?> First = new("LiberationFirst", (_, freed) => freed[0]);
    private static readonly Fact<IReadOnlyList<IGameCountryData>, string?> Title = new(
        "LiberationTitle",
        (world, freed) => freed.Count == 1 ? world.Say(Terms.CountryIsFree, CountryFacts.NameInText.Read(world, freed[0])) : world.Say(Terms.CountriesAreFree, Figures.Whole(freed.Count)));
    private static readonly Fact<IReadOnlyList<IGameCountryData>, string?> Names = new(
        "LiberationNames", (world, freed) => freed.Count == 1 ? null : string.Join(", ", freed.Select(country => CountryFacts.Name.Read(world, country))));
    private static readonly Fact<IReadOnlyList<IGameCountryData>, string?> Thanks = new(
        "DiplomacyLiberationView",
        (world, freed) => world.Say(
            freed.Count == 1 ? Terms.CountryIsFreeText : Terms.CountriesAreFreeText, Figures.Signed(world.Diplomacy.GetPointsFromLiberation())));

    private readonly FactsView<IReadOnlyList<IGameCountryData>> _freed = new();

    protected override bool HoldsTime => true;

    public void Init(IReadOnlyList<IGameCountryData> freed) => _freed.Init(freed);

    protected override Widget Compose()
    {
        AnswerButton.Term = Terms.Continue;
        var card = new PopUpCard { Components = [_freed], Answers = [AnswerButton] };
        _freed.Follow(CountryInfoFacts.Title.Of(CountryFacts.Info).Of(First), picture => card.Picture = picture);
        _freed.Show(Title, card.TitleText);
        _freed.Show(Thanks, card.SentenceText);
        card.More.Add(_freed.Show(Names, new Label { Style = Text.Muted, Lines = 4, Margin = new Edges(0, 14, 0, 0) }));
        return card;
    }
}

/// <summary>Friends have sent something. The game goes on meanwhile.</summary>
public sealed class GiftPopUp : AsyncSingleButtonPopUp, IInputCanClosedUI
{
    private static readonly Fact<IReadOnlyList<RelationGift>, bool> IsFromOne = new("RelationGiftIsFromOne", (world, gifts) => GiversOf(world, gifts).Count == 1);
    private static readonly Fact<IReadOnlyList<RelationGift>, IGameCountryData?> Giver = new("RelationGiftGiver", (world, gifts) => GiversOf(world, gifts)[0]);
    private static readonly Fact<IReadOnlyList<RelationGift>, string?> Title = new(
        "RelationGiftTitle", (world, gifts) => world.Say(Terms.GiftsFrom, Figures.Whole(GiversOf(world, gifts).Count)));
    private static readonly Figure<IReadOnlyList<RelationGift>> GivenMoney = new(
        "RelationGiftMoney",
        (_, gifts) => gifts.Where(gift => gift.ResourceKey == null).Sum(gift => gift.Count) is > 0 and var money ? money : null,
        Money.Signed);
    private static readonly Fact<IReadOnlyList<RelationGift>, IReadOnlyList<IGameStrategicResourceData>?> Goods = new("RelationGiftGoods", GoodsOf);

    private readonly FactsView<IReadOnlyList<RelationGift>> _gifts = new();

    protected override bool IsInFront => false;

    public void Init(IReadOnlyList<RelationGift> gifts) => _gifts.Init(gifts);

    protected override Widget Compose()
    {
        (AnswerButton.Term, AnswerButton.Look) = (Terms.Close, ButtonLook.Secondary with { Height = 48 });
        return new Panel
        {
            Width = 460,
            Padding = 24,
            Components = [_gifts],
            Children =
            [
                new Column
                {
                    Gap = 18,
                    Children =
                    [
                        _gifts.ShowIf(IsFromOne, CountryNewsHead.Compose(_gifts, Giver, Terms.GiftFrom, ComposeMoney(), ComposeGoods(new Row()))),
                        _gifts.ShowUnless(IsFromOne, ComposeMany()),
                        AnswerButton,
                    ],
                },
            ],
        };
    }

    /// <summary>Good friends may give twice.</summary>
    private static List<IGameCountryData> GiversOf(WorldSources world, IReadOnlyList<RelationGift> gifts) =>
    [
        .. gifts.Select(gift => world.Players.GetPlayerData(gift.GiverKey)?.BaseCountryKey ?? "").Distinct()
            .Select(world.Countries.GetCountryGameData).OfType<IGameCountryData>(),
    ];

    private static List<IGameStrategicResourceData>? GoodsOf(WorldSources world, IReadOnlyList<RelationGift> gifts)
    {
        var home = world.Countries.GetMyCountryGameData();
        var goods = new List<IGameStrategicResourceData>();
        foreach (var alike in gifts.Where(gift => gift.ResourceKey != null).GroupBy(gift => gift.ResourceKey!))
            if (home?.GetStrategicResource(alike.Key) is { } stock)
                goods.Add(new GameStrategicResourceData(stock.Info, alike.Sum(gift => gift.Count)));

        return goods.Count > 0 ? goods : null;
    }

    private Column ComposeMany() => new()
    {
        Gap = 10,
        Children =
        [
            _gifts.Show(Title, new Label { Style = Text.Heading }),
            ComposeMoney(),
            ComposeGoods(new Grid { Columns = 5, Gap = new Vector2(8, 10) }),
        ],
    };

    private Label ComposeMoney() => _gifts.Show(GivenMoney, new Label { Style = Text.Heading, Colour = Theme.Good });

    private Widget ComposeGoods(Widget place) => _gifts.ShowEach(Goods, place, resource => new ResourceCount(resource));
}
