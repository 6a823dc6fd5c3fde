using System.Numerics;
using Client.Screens.Country;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Values;
using Game.World.Records;
using Figure = Client.Views.Facts.Figure<Game.World.Records.PlayerData>;

namespace Client.Screens.Dashboards;

/// <summary>
/// The player's achievements since the game began: eight cards around his home, each with the figure that counts most and three more.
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

    private readonly PlayerView _me = new();

    public StatisticsDashboard()
    {
        Add(_me);
        Add(new Grid
        {
            Columns = 3,
            Gap = new Vector2(16),
            Cell = new Vector2(0, 240),
            Children =
            [
                Card(
                    Terms.YourCountries,
                    new Picture("icons/world"),
                    (Terms.Colonies, StatisticsFacts.Colonies),
                    (Terms.MostColonies, MostBefore),
                    (Terms.FreedColonies, StatisticsFacts.FreedColonies),
                    (Terms.MostPower, StatisticsFacts.MostPower.As(Views.Figures.Short))),
                Card(
                    Terms.Battles,
                    CountrySigns.Attack,
                    (Terms.Wins, StatisticsFacts.Wins),
                    (Terms.Losses, StatisticsFacts.Losses),
                    (Terms.ShareOfWins, StatisticsFacts.ShareOfWins),
                    (Terms.LostUnitsOfEnemies, StatisticsFacts.LostUnitsOfEnemies)),
                Card(
                    Terms.Army,
                    CountrySigns.Army,
                    (Terms.MoneyForArmies, StatisticsFacts.MoneyForArmies),
                    (Terms.LostUnits, StatisticsFacts.LostUnits),
                    (Terms.SubmarineAttacks, StatisticsFacts.SubmarineAttacks),
                    (Terms.NuclearAttacks, StatisticsFacts.NuclearAttacks)),
                Card(
                    Terms.Influence,
                    CountrySigns.Influence,
                    (Terms.Temples, StatisticsFacts.Temples),
                    (Terms.Revolts, StatisticsFacts.Revolts),
                    (Terms.FailedRevolts, StatisticsFacts.FailedRevolts),
                    (Terms.MoneyForInfluence, StatisticsFacts.MoneyForInfluence)),
                CountryScenery.OfHome(),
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
                Card(
                    Terms.Trade,
                    new Picture("icons/cargo-ship"),
                    (Terms.TradeProfit, StatisticsFacts.TradeProfit),
                    (Terms.TradeMissions, StatisticsFacts.TradeMissions),
                    (Terms.GoodsIn, StatisticsFacts.TradedIn),
                    (Terms.GoodsOut, StatisticsFacts.TradedOut)),
                Card(
                    Terms.Diplomacy,
                    CountrySigns.Friendship,
                    (Terms.Allies, StatisticsFacts.Allies),
                    (Terms.BusinessMissions, StatisticsFacts.BusinessMissions),
                    (Terms.StealMissions, StatisticsFacts.StealMissions),
                    (Terms.LostScouts, StatisticsFacts.LostScouts)),
            ],
        });
    }

    public override string Term => Terms.Statistics;

    public override Picture Icon => new("icons/abacus");

    public override Fact<PlayerData, string?> About { get; } = new(
        (world, player) => world.Say(Terms.Played, StatisticsFacts.PlayedTime.Read(world, player)));

    /// <summary>Read once: the game is paused meanwhile.</summary>
    public override void Init() => _me.UpdateView();

    private Box Card(string term, Picture icon, (string Term, Figure Figure) first, params (string Term, Figure Figure)[] others)
    {
        var figure = _me.Show(first.Figure, new Engine.Widgets.Fact { Term = first.Term, Width = 176 });
        figure.ValueText.Style = Text.BigFigure with { LineHeight = 1.15f };
        _me.Tint(Paleness(first.Figure), figure.ValueText);
        return new Box
        {
            Style = BoxStyles.Row,
            Padding = new Edges(24, 20),
            Children =
            [
                _me.ShowIf(
                    new Fact<PlayerData, bool>((world, player) => others.Count(other => !IsZero(other.Figure, world, player)) < 2),
                    new Image { Picture = icon, Width = 104, Height = 104, Tint = Theme.Tile, Anchors = Anchors.BottomRight }),
                new Column
                {
                    Gap = 24,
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
                        new Row
                        {
                            Gap = 16,
                            Across = Alignment.Start,
                            Children =
                            [
                                figure,
                                new Column
                                {
                                    Grow = 1,

                                    // The first line is level with the words above the figure.
                                    Margin = new Edges(0, -9, 0, 0),
                                    Children = [.. others.Select((line, i) => Line(line.Term, line.Figure, others[..i]))],
                                },
                            ],
                        },
                    ],
                },
            ],
        };
    }

    /// <summary>What hasn't happened yet isn't there, so that a young game isn't a page of zeros.</summary>
    private Column Line(string term, Figure figure, (string Term, Figure Figure)[] above) => _me.ShowIf(
        new Fact<PlayerData, bool>((world, player) => !IsZero(figure, world, player)),
        new Column
        {
            Children =
            [
                _me.ShowIf(
                    new Fact<PlayerData, bool>((world, player) => above.Any(line => !IsZero(line.Figure, world, player))), new Divider()),
                new Row
                {
                    Height = 42,
                    Gap = 12,
                    Children =
                    [
                        new Label { Term = term, Style = Text.Muted, Grow = 1 },
                        _me.Show(figure, new Label { Style = Text.Name }),
                    ],
                },
            ],
        });

    /// <summary>The first figure of a card always stands there, but steps back.</summary>
    private static Fact<PlayerData, Colour?> Paleness(Figure figure) => new(
        (world, player) => IsZero(figure, world, player) ? Theme.Faint : null);

    private static bool IsZero(Figure figure, WorldSources world, PlayerData player) => figure.Read(world, player) is null or 0;
}
