using Client.Screens.Country;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Values;
using Game.World.Records;
using Figure = Client.Views.Facts.Figure<Game.World.Records.PlayerData>;

namespace Client.Screens.Dashboards;

/// <summary>
/// The player's achievements since the game began: eight cards, each with up to four figures, and his home in place of a ninth.
/// </summary>
public sealed class StatisticsDashboard : BaseCountriesDashboardPanel
{
    /// <summary>As long as the player has lost none, he would read the same number twice.</summary>
    private static readonly Figure MostBefore = new(
        (world, player) => StatisticsFacts.MostColonies.Read(world, player) is { } most
            && most > StatisticsFacts.Colonies.Read(world, player)
                ? most
                : null,
        StatisticsFacts.MostColonies.Write);

    /// <summary>Units of the screen. Kept free also where there are none yet, so that the large figures stand at one height.</summary>
    private const float SmallFigures = 52;

    private readonly PlayerView _me = new();

    public StatisticsDashboard()
    {
        Add(_me);
        Add(new Column
        {
            Gap = 16,
            Children =
            [
                Cards(
                    Card(
                        Terms.YourCountries,
                        new Picture("icons/world"),
                        (Terms.Colonies, StatisticsFacts.Colonies),
                        (Terms.MostColonies, MostBefore),
                        (Terms.FreedColonies, StatisticsFacts.FreedColonies),
                        (Terms.MostPower, StatisticsFacts.MostPower.As(Views.Figures.Short))),
                    Card(
                        Terms.Army,
                        CountrySigns.Army,
                        (Terms.MoneyForArmies, StatisticsFacts.MoneyForArmies),
                        (Terms.LostUnits, StatisticsFacts.LostUnits),
                        (Terms.SubmarineAttacks, StatisticsFacts.SubmarineAttacks),
                        (Terms.NuclearAttacks, StatisticsFacts.NuclearAttacks)),
                    Card(
                        Terms.Battles,
                        CountrySigns.Attack,
                        (Terms.Wins, StatisticsFacts.Wins),
                        (Terms.Losses, StatisticsFacts.Losses),
                        (Terms.ShareOfWins, StatisticsFacts.ShareOfWins),
                        (Terms.LostUnitsOfEnemies, StatisticsFacts.LostUnitsOfEnemies))),
                Cards(
                    Card(
                        Terms.Influence,
                        CountrySigns.Influence,
                        (Terms.Temples, StatisticsFacts.Temples),
                        (Terms.Revolts, StatisticsFacts.Revolts),
                        (Terms.FailedRevolts, StatisticsFacts.FailedRevolts),
                        (Terms.MoneyForInfluence, StatisticsFacts.MoneyForInfluence)),
                    Card(
                        Terms.Diplomacy,
                        CountrySigns.Friendship,
                        (Terms.Allies, StatisticsFacts.Allies),
                        (Terms.BusinessMissions, StatisticsFacts.BusinessMissions),
                        (Terms.StealMissions, StatisticsFacts.StealMissions),
                        (Terms.LostScouts, StatisticsFacts.LostScouts)),
                    Card(
                        Terms.Trade,
                        new Picture("icons/cargo-ship"),
                        (Terms.TradeProfit, StatisticsFacts.TradeProfit),
                        (Terms.TradeMissions, StatisticsFacts.TradeMissions),
                        (Terms.GoodsIn, StatisticsFacts.TradedIn),
                        (Terms.GoodsOut, StatisticsFacts.TradedOut))),
                Cards(
                    Card(
                        Terms.Finances,
                        Icons.Money,
                        (Terms.EarnedMoney, StatisticsFacts.EarnedMoney),
                        (Terms.SpentMoney, StatisticsFacts.SpentMoney),
                        (Terms.BorrowedMoney, StatisticsFacts.BorrowedMoney),
                        (Terms.PaidInterest, StatisticsFacts.PaidInterest)),
                    Card(
                        Terms.Production,
                        CountrySigns.Production,
                        (Terms.BuiltFactories, StatisticsFacts.Factories),
                        (Terms.FactoryUpgrades, StatisticsFacts.FactoryUpgrades),
                        (Terms.MadeGoods, StatisticsFacts.MadeResources),
                        (Terms.UsedGoods, StatisticsFacts.SpentResources)),
                    CountryScenery.OfHome()),
            ],
        });
    }

    public override string Term => Terms.Statistics;

    public override Picture Icon => new("icons/abacus");

    public override Fact<PlayerData, string?> About { get; } = new(
        (world, player) => world.Say(Terms.Played, StatisticsFacts.PlayedTime.Read(world, player)));

    /// <summary>Read once: the game is paused meanwhile.</summary>
    public override void Init() => _me.UpdateView();

    /// <summary>Three as large as those of the other rows.</summary>
    private static Row Cards(params ReadOnlySpan<Widget> cards)
    {
        foreach (var card in cards)
            (card.Width, card.Grow) = (0, 1);

        return new Row { Grow = 1, Height = 0, Gap = 16, Across = Alignment.Fill, Children = [.. cards] };
    }

    private Box Card(string term, Picture icon, params (string Term, Figure Figure)[] figures) => new()
    {
        Style = BoxStyles.Row,
        Padding = new Edges(24, 18),
        Children =
        [
            new Column
            {
                Gap = 8,
                Children =
                [
                    new Row
                    {
                        Gap = 14,
                        Children =
                        [
                            new Image { Picture = icon, Width = 34, Height = 34, Tint = Theme.Gold },
                            new Label { Term = term, Style = Text.Thing },
                        ],
                    },
                    new Column { Grow = 1, Along = Alignment.Centre, Children = [Line(figures[0].Term, figures[0].Figure, isFirst: true)] },
                    new Row
                    {
                        Gap = 28,
                        Height = SmallFigures,
                        Children = [.. figures.Skip(1).Select(line => Line(line.Term, line.Figure, isFirst: false))],
                    },
                ],
            },
        ],
    };

    /// <summary>What hasn't happened yet isn't there, so that a young game isn't a page of zeros.</summary>
    private Engine.Widgets.Fact Line(string term, Figure figure, bool isFirst)
    {
        var line = _me.Show(figure, new Engine.Widgets.Fact { Term = term });
        line.ValueText.Style = isFirst ? Text.BigFigure with { Size = 60 } : Text.Figure;
        _me.Tint(Paleness(figure), line.ValueText);
        return isFirst ? line : _me.ShowIf(new Fact<PlayerData, bool>((world, player) => !IsZero(figure, world, player)), line);
    }

    /// <summary>The first figure of a card always stands there, but steps back.</summary>
    private static Fact<PlayerData, Colour?> Paleness(Figure figure) => new(
        (world, player) => IsZero(figure, world, player) ? Theme.Faint : null);

    private static bool IsZero(Figure figure, WorldSources world, PlayerData player) => figure.Read(world, player) is null or 0;
}
