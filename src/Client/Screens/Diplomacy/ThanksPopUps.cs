using Client.Shell;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Game.Diplomacy;
using Game.Economy.Resources;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Screens.Diplomacy;

/// <summary>The player has freed a country, and its people won't forget it.</summary>
public sealed class LiberationPopUp : AsyncSingleButtonPopUp, IInputCanClosedUI
{
    private static readonly Fact<IGameCountryData, string?> Title = new(
        "LiberationTitle", (world, country) => world.Say(Terms.CountryIsFree, CountryFacts.Name.Read(world, country)));
    private static readonly Fact<IGameCountryData, string?> Thanks = new(
        "DiplomacyLiberationView", (world, _) => world.Say(Terms.CountryIsFreeText, Figures.SignedInText(world.Diplomacy.GetPointsFromLiberation())));

    private readonly CountryView _country = new();
    private IWorldPlayersManager _players = null!;
    private IWorldCountriesManager _countries = null!;

    protected override bool HoldsTime => true;

    public void Construct(IWorldPlayersManager players, IWorldCountriesManager countries) => (_players, _countries) = (players, countries);

    /// <inheritdoc cref="IGameplayPopUpsManager.ShowLiberationPopUp"/>
    public void Init(string fromPlayerKey, string toPlayerKey)
    {
        if (_countries.GetCountryGameData(_players.GetPlayerData(fromPlayerKey)?.BaseCountryKey ?? "") is { } country)
            _country.Init(country);
    }

    protected override Widget Compose()
    {
        AnswerButton.Term = Terms.Continue;
        var card = new PopUpCard { Components = [_country], Answers = [AnswerButton] };
        _country.Follow(CountryInfoFacts.Title.Of(CountryFacts.Info), picture => card.Picture = picture);
        _country.Show(Title, card.TitleText);
        _country.Show(Thanks, card.SentenceText);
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
