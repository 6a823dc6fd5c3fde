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
        (world, freed) => freed.Count == 1 ? world.Say(Terms.CountryIsFree, CountryFacts.Name.Read(world, freed[0])) : world.Say(Terms.CountriesAreFree, Figures.Whole(freed.Count)));
    private static readonly Fact<IReadOnlyList<IGameCountryData>, string?> Names = new(
        "LiberationNames", (world, freed) => freed.Count == 1 ? null : string.Join(", ", freed.Select(country => CountryFacts.Name.Read(world, country))));
    private static readonly Fact<IReadOnlyList<IGameCountryData>, string?> Thanks = new(
        "DiplomacyLiberationView",
        (world, freed) => world.Say(
            freed.Count == 1 ? Terms.CountryIsFreeText : Terms.CountriesAreFreeText, Figures.SignedInText(world.Diplomacy.GetPointsFromLiberation())));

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

/// <summary>A friend has sent something. The game goes on meanwhile.</summary>
public sealed class GiftPopUp : AsyncSingleButtonPopUp, IInputCanClosedUI
{
    private static readonly Fact<RelationGift, IGameCountryData?> Giver = new(
        "RelationGiftGiver",
        (world, gift) => world.Players.GetPlayerData(gift.GiverKey) is { } giver ? world.Countries.GetCountryGameData(giver.BaseCountryKey) : null);
    private static readonly Figure<RelationGift> GivenMoney = new(
        "RelationGiftMoney", (_, gift) => gift.ResourceKey == null ? gift.Count : null, money => "+ " + Money.Write(money));
    private static readonly Fact<RelationGift, IReadOnlyList<IGameStrategicResourceData>?> Goods = new(
        "RelationGiftGoods",
        (world, gift) => gift.ResourceKey != null && world.Countries.GetMyCountryGameData()?.GetStrategicResource(gift.ResourceKey) is { } stock
            ? [new GameStrategicResourceData(stock.Info, gift.Count)]
            : null);

    private readonly FactsView<RelationGift> _gift = new();

    protected override bool IsInFront => false;

    public void Init(RelationGift gift) => _gift.Init(gift);

    protected override Widget Compose()
    {
        (AnswerButton.Term, AnswerButton.Look) = (Terms.Close, ButtonLook.Secondary with { Height = 48 });
        return new Panel
        {
            Width = 460,
            Padding = 24,
            Components = [_gift],
            Children =
            [
                new Column
                {
                    Gap = 18,
                    Children =
                    [
                        CountryNewsHead.Compose(
                            _gift,
                            Giver,
                            Terms.GiftFrom,
                            _gift.Show(GivenMoney, new Label { Style = Text.Heading, Colour = Theme.Good }),
                            _gift.ShowEach(Goods, new Row(), resource => new ResourceCount(resource))),
                        AnswerButton,
                    ],
                },
            ],
        };
    }
}
