using System.Numerics;
using Client.Screens.Country;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Values;
using Game.World.Records;
using Figure = Client.Views.Facts.Figure<Game.World.Records.PlayerData>;

namespace Client.Screens.Dashboards;

/// <summary>The player's achievements since the game began, a card for each kind. Figures of 0 are left out.</summary>
public sealed class StatisticsDashboard : BaseCountriesDashboardPanel
{
    private readonly PlayerView _me = new();

    public StatisticsDashboard()
    {
        Add(_me);
        Add(new Grid
        {
            Columns = 2,
            Gap = new Vector2(16),
            Children =
            [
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
                    (Terms.TradeMissions, StatisticsFacts.TradeMissions),
                    (Terms.TradeProfit, StatisticsFacts.TradeProfit),
                    (Terms.GoodsIn, StatisticsFacts.TradedIn),
                    (Terms.GoodsOut, StatisticsFacts.TradedOut)),
                Card(
                    Terms.Diplomacy,
                    new Picture("icons/shaking-hands"),
                    (Terms.Allies, StatisticsFacts.Allies),
                    (Terms.BusinessMissions, StatisticsFacts.BusinessMissions),
                    (Terms.StealMissions, StatisticsFacts.StealMissions),
                    (Terms.LostScouts, StatisticsFacts.LostScouts)),
                Card(
                    Terms.Influence,
                    CountrySigns.Influence,
                    (Terms.MoneyForInfluence, StatisticsFacts.MoneyForInfluence),
                    (Terms.Temples, StatisticsFacts.Temples),
                    (Terms.Revolts, StatisticsFacts.Revolts),
                    (Terms.FailedRevolts, StatisticsFacts.FailedRevolts)),
                Card(
                    Terms.Army,
                    CountrySigns.Army,
                    (Terms.Wins, StatisticsFacts.Wins),
                    (Terms.Losses, StatisticsFacts.Losses),
                    (Terms.ShareOfWins, StatisticsFacts.ShareOfWins),
                    (Terms.MoneyForArmies, StatisticsFacts.MoneyForArmies),
                    (Terms.Colonies, StatisticsFacts.Colonies),
                    (Terms.MostColonies, StatisticsFacts.MostColonies),
                    (Terms.FreedColonies, StatisticsFacts.FreedColonies),
                    (Terms.MostPower, StatisticsFacts.MostPower.As(Views.Figures.Short)),
                    (Terms.LostUnits, StatisticsFacts.LostUnits),
                    (Terms.LostUnitsOfEnemies, StatisticsFacts.LostUnitsOfEnemies),
                    (Terms.SubmarineAttacks, StatisticsFacts.SubmarineAttacks),
                    (Terms.NuclearAttacks, StatisticsFacts.NuclearAttacks)),
            ],
        });
    }

    public override string Term => Terms.Statistics;

    public override Picture Icon => new("icons/abacus");

    public override Fact<PlayerData, string?> About { get; } = new(
        (world, player) => world.Say(Terms.Played, StatisticsFacts.PlayedTime.Read(world, player)));

    /// <summary>Read once: the game is paused meanwhile.</summary>
    public override void Init() => _me.UpdateView();

    private static Figure UnlessZero(Figure figure) => new(
        (world, player) => figure.Read(world, player) is { } number and not 0 ? number : null,
        figure.Write,
        figure.OldAfter,
        name: figure.Name);

    private Box Card(string term, Picture icon, params (string Term, Figure Figure)[] figures)
    {
        var hasAny = new Fact<PlayerData, bool>((world, player) => figures.Any(line => line.Figure.Read(world, player) is not (null or 0)));

        // Added before its figures: in a hidden card they wouldn't be read.
        var card = _me.ShowIf(hasAny, new Box { Style = BoxStyles.Row, Padding = new Edges(26, 22), MinSize = new Vector2(0, 180) });
        card.Add(new Column
        {
            Gap = 18,
            Children =
            [
                new Row
                {
                    Gap = 14,
                    Children =
                    [
                        new Image { Picture = icon, Width = 30, Height = 30, Tint = Theme.Gold },
                        new Label { Term = term, Style = Text.Section },
                    ],
                },
                new Grid
                {
                    Columns = 4,
                    Gap = new Vector2(12),
                    Children = [.. figures.Select(line => _me.Show(UnlessZero(line.Figure), new Engine.Widgets.Fact
                    {
                        Term = line.Term, ValueText = { Style = Text.Figure },
                    }))],
                },
            ],
        });
        return card;
    }
}
