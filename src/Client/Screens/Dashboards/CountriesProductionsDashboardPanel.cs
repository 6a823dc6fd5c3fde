using Client.Screens.Country;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Services;
using Foundation.Values;
using Game.Analytics;
using Game.Economy.Productions;
using Game.Economy.Shops;
using Game.World.Records;
using FactoryView = Client.Views.Facts.FactsView<Game.Economy.Productions.IGameProductionBuildingData>;

namespace Client.Screens.Dashboards;

/// <summary>
/// The factories of all countries of the player. Missing ones are built here. Levels are bought one by one, or ticked and bought together.
/// </summary>
public sealed partial class CountriesProductionsDashboardPanel : BaseTableDashboardPanel<IGameProductionBuildingData, FactoryView>
{
    private const int IncomeColumn = 4;
    private const int CapacityColumn = 6;

    /// <summary>Too many to leave room for a picture below them. Their rows are higher instead.</summary>
    private const int FactoriesAtHome = 6;

    private const float ButtonWidth = 174;
    private const float LevelWidth = 298;

    /// <summary>Without the price of the next level.</summary>
    private const float BareLevelWidth = 138;

    /// <summary>Of the columns with words, which share the room that levels don't need.</summary>
    private static readonly float[] WordsWidths = [284, 140, 233, 184];

    private readonly Table<IGameProductionBuildingData> _table;
    [Service] private IWorldCountryShop _shop;
    [Service] private AnalyticsManager _events;

    public CountriesProductionsDashboardPanel()
    {
        _table = new Table<IGameProductionBuildingData>(
            CountryCells(WordsWidths[0], FactoryFacts.Country),
            RegionCells(WordsWidths[1], FactoryFacts.Country),
            Cells(
                new TableColumn(Terms.Building, WordsWidths[2]),
                factory => Named(
                    factory.Show(FactoryFacts.Icon, new Image { Width = 28, Height = 28, Tint = Theme.Pale }),
                    factory.Show(FactoryFacts.Name, new Label { Style = Text.Body })),
                FactoryFacts.Name),
            Cells(
                new TableColumn(Terms.ResourcePerMinute, WordsWidths[3]),
                factory => Named(
                    factory.Explain(
                        ResourceFacts.Name.Of(FactoryFacts.Resource),
                        factory.Show(ResourceFacts.Icon.Of(FactoryFacts.Resource), new Image { Width = 24, Height = 24 }),
                        isInList: true),
                    factory.Tint(Paleness, factory.Show(FactoryFacts.ResourceIncome, new Label { Style = Text.Strong }))),
                Made),
            Cells(
                new TableColumn(Terms.IncomePerSecond, 150, Align: TextAlign.End),
                factory => Gauge(
                    factory,
                    ShareOfLargest(Earned),
                    factory.Tint(ColourOfIncome, factory.Show(FactoryFacts.Income, new Label { Style = Text.Strong })),
                    new ProgressBar { Colour = Theme.Good }),
                Earned),
            Space(24),
            Cells(
                new TableColumn(Terms.Capacity, LevelWidth),
                factory => ComposeLevel(factory, FactoryFacts.Capacity, Terms.More, isLast: false),
                FactoryFacts.Capacity.Level),
            Cells(
                new TableColumn(Terms.Speed),
                factory => ComposeLevel(factory, FactoryFacts.Speed, Terms.Faster, isLast: true),
                FactoryFacts.Speed.Level));
        _table.SortBy(IncomeColumn);
        var cart = new CartView { InvitationTerm = Terms.TickLevels };
        cart.OnBought += _table.Refresh;
        var me = new PlayerView();
        me.Follow(HasLevels, hasLevels =>
        {
            cart.Owner.Active = hasLevels;
            FitColumns(hasLevels);
        });
        Add(me);
        Add(WithSight(_table, CountryScenery.OfHome(), cart));
    }

    public override string Term => Terms.Production;

    public override Picture Icon => CountrySigns.Production;

    public override Fact<PlayerData, string?> About { get; } = GroupFacts.FactoriesWork.Of(PlayerFacts.AllCountries);

    /// <summary>Whether there is any level to be ticked.</summary>
    private static readonly Fact<PlayerData, bool> HasLevels = new(
        (world, me) => FactoriesOf(world, me).Any(factory => factory.IsBuilded && !FactoryFacts.HasAllLevels.Read(world, factory)),
        News.Production);

    public override void Init()
    {
        _shop.ClearShopCart();

        // Those that earn nothing yet keep this order below the others.
        var factories = FactoriesOf(World, World.Me).OrderByDescending(factory => FactoryFacts.Income.Read(World, factory)).ToList();

        // Only here: the first factory that is built must not move the others under the mouse.
        _table.RowHeight = factories.Count < RowsInSheet ? RowAboveCart * RowsInSheet / Math.Max(factories.Count, FactoriesAtHome)
            : HasLevels.Read(World, World.Me) ? RowAboveCart
            : RowWithoutCart;
        Show(_table, factories, Earned);
    }

    private static IEnumerable<IGameProductionBuildingData> FactoriesOf(WorldSources world, PlayerData player) =>
        PlayerFacts.AllCountries.Read(world, player)!.Countries.SelectMany(country => CountryFacts.AllFactories.Read(world, country) ?? []);

    // What isn't built brings nothing yet, and stands below the others.
    private static readonly Figure<IGameProductionBuildingData> Earned = SoFar(FactoryFacts.Income);
    private static readonly Figure<IGameProductionBuildingData> Made = SoFar(FactoryFacts.ResourceIncome);

    /// <summary>What it would earn is pale.</summary>
    private static readonly Fact<IGameProductionBuildingData, Colour?> ColourOfIncome = new(
        (_, factory) => factory.IsBuilded ? Theme.Good : Theme.Faint, News.Production);

    private static readonly Fact<IGameProductionBuildingData, Colour?> Paleness = new(
        (_, factory) => factory.IsBuilded ? null : Theme.Faint, News.Production);

    private static Figure<IGameProductionBuildingData> SoFar(Figure<IGameProductionBuildingData> figure) => new(
        (world, factory) => factory.IsBuilded ? figure.Read(world, factory) : 0, figure.Write, figure.OldAfter);

    /// <summary>The last column, with the buttons that build, keeps its place.</summary>
    private void FitColumns(bool hasLevels)
    {
        _table.SetWidth(CapacityColumn, hasLevels ? LevelWidth : BareLevelWidth);
        var spare = hasLevels ? 0 : LevelWidth - BareLevelWidth;
        for (var i = 0; i < WordsWidths.Length; i++)
            _table.SetWidth(i, WordsWidths[i] + spare / WordsWidths.Length);
    }

    private PurchaseButton ComposeBuild(FactoryView factory)
    {
        var build = new PurchaseButton { Verb = Terms.Build, IsSecond = true, Width = ButtonWidth };
        factory.Follow(FactoryFacts.Itself, planned => build.Purchase = planned is null
            ? null
            : _shop.Sell(new CountryProductionBuildingShopItemData(planned.CountryOwnerKey, planned.Key)));
        return build;
    }

    /// <summary>3 / 8; a dash until it is built.</summary>
    private static Fact<IGameProductionBuildingData, string?> LevelOf(FactoryTrack track) => new(
        (world, factory) => factory.IsBuilded
            ? $"{track.Level.Read(world, factory)}<color={Theme.Muted}> / {track.Most.Read(world, factory)}</color>"
            : $"<color={Theme.Faint}>–</color>",
        News.Production);

    /// <summary>3 / 8 and the price of the next one.</summary>
    /// <param name="isLast">Whether it also sells a missing factory, and says when all is reached: once in each row is enough.</param>
    private Row ComposeLevel(FactoryView factory, FactoryTrack track, string verb, bool isLast)
    {
        var next = new TickedPurchase(new PurchaseButton { Verb = verb, IsSecond = true, Width = ButtonWidth });
        CountryProductionUpgradeShopItemData? sold = null;
        next.Button.OnClick += () => _events.CustomEvent("ProductionUpgradeGeneric", ("upgrade", sold!.UpgradeKey));
        factory.Follow(
            new Fact<IGameProductionBuildingData, CountryProductionUpgradeShopItemData?>(
                (_, shown) => shown.IsBuilded ? track.ItemFor(shown) : null, News.Production),
            item =>
            {
                sold = item;
                if (item is not null)
                    next.Show(item);
            });
        return new Row
        {
            Gap = 12,
            Children =
            [
                factory.Show(LevelOf(track), new Label { Style = Text.Body, Width = 48 }),
                factory.ShowIf(FactoryFacts.Works, new Row { Children = [isLast ? next : factory.ShowIf(track.Gain, next)] }),
                .. isLast ? (Widget[])[factory.ShowUnless(FactoryFacts.Works, ComposeBuild(factory))] : [],
            ],
        };
    }
}
