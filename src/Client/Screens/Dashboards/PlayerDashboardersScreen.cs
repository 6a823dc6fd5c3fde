using Client.Screens.Country;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Services;
using Foundation.Values;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Screens.Dashboards;

/// <summary>One tab of the dashboards: a table of something in all of the player's countries.</summary>
public abstract class BaseCountriesDashboardPanel : Widget
{
    public abstract string Term { get; }

    public abstract Picture Icon { get; }

    /// <summary>One line on what the table comes to.</summary>
    public abstract Fact<PlayerData, string?> About { get; }

    /// <summary>Called whenever the player comes to this tab.</summary>
    public abstract void Init();
}

/// <summary>A dashboard with one row for each thing of a kind.</summary>
/// <typeparam name="TView">Shows the facts about such a thing.</typeparam>
public abstract partial class BaseTableDashboardPanel<T, TView> : BaseCountriesDashboardPanel
    where T : class
    where TView : FactsView<T>, new()
{
    protected const int RowsInSheet = 10;

    /// <summary>So high that they fill a sheet, above the cart or without one.</summary>
    protected const float RowAboveCart = 65.1f;
    protected const float RowWithoutCart = 70.9f;

    [Service] protected WorldSources World { get; private set; }

    /// <summary>The number that fills a bar of <see cref="ShareOfLargest"/>.</summary>
    private double _largest = 1;

    /// <summary>Below a table of few rows, a picture fills the sheet.</summary>
    /// <param name="cart">What the player has ticked.</param>
    /// <param name="forAll">What is bought for all rows at once. It stands beside the cart.</param>
    protected static Column WithSight(Table<T> table, CountryScenery sight, CartView? cart = null, PurchaseButton? forAll = null)
    {
        table.RowHeight = cart is null ? RowWithoutCart : RowAboveCart;
        var column = new Column
        {
            Gap = Theme.Gap,
            Children = [new Column { Grow = 1, Height = 0, Gap = Theme.BigGap, Children = [table, sight] }],
        };
        if (cart is not null)
        {
            var foot = cart.Compose();
            if (forAll is not null)
                foot.Add(forAll);

            column.Add(foot);
        }

        return column;
    }

    protected static Row Named(Widget sign, Label name)
    {
        name.Grow = 1;
        return new Row { Gap = 12, Children = [sign, name] };
    }

    protected void Show(Table<T> table, IReadOnlyList<T> items, Figure<T> compared)
    {
        // One row alone has nothing to be compared with.
        _largest = items.Count > 1 ? Math.Max(items.Max(item => compared.Read(World, item)) ?? 0, 1) : double.PositiveInfinity;
        table.Items = items;
    }

    /// <summary>For a bar beside the number by which <see cref="Show"/> compares the rows.</summary>
    protected Figure<T> ShareOfLargest(Figure<T> compared) =>
        new((world, item) => compared.Read(world, item) / _largest, Figures.Percent, compared.OldAfter);

    /// <summary>A number above a thin bar, so that rows can be compared at a glance.</summary>
    /// <param name="share">From 0 to 1, unless the bar has other ends. Without any, the number stands alone.</param>
    protected static Column Gauge(TView row, Figure<T> share, Label number, ProgressBar bar)
    {
        (bar.Thickness, number.Align) = (4, TextAlign.End);
        var isAny = new Fact<T, bool>((world, item) => share.Read(world, item) is not (null or 0), share.OldAfter);

        // The same room above it keeps the number on the line of all others.
        var above = row.ShowIf(isAny, new Widget { Height = bar.Thickness });
        return new Column { Width = 120, Gap = 7, Children = [above, number, row.ShowIf(isAny, row.Show(share, bar))] };
    }

    /// <summary>Keeps numbers, which end at the right, away from words that begin at the left.</summary>
    protected static Cells<T> Space(float width) => new(new TableColumn("", width), static () => new Widget(), static (_, _) => { });

    /// <summary>Cells that show facts, and so keep themselves up to date.</summary>
    protected static Cells<T> Cells(TableColumn column, Func<TView, Widget> compose) => new(
        column,
        () =>
        {
            var view = new TView();
            var cell = compose(view);
            cell.Add(view);
            return cell;
        },
        (cell, subject) => cell.Get<TView>()!.Init(subject));

    /// <summary>Flag and name of the country that a row belongs to.</summary>
    protected Cells<T> CountryCells(float width, Fact<T, IGameCountryData?> country) => Cells(
        new TableColumn(Terms.Country, width),
        row => Named(
            row.Show(CountryFacts.Flag.Of(country), new Flag { Width = 40, Height = 30 }),
            row.Show(CountryFacts.Name.Of(country), new Label { Style = Text.Strong })),
        CountryFacts.Name.Of(country));

    protected Cells<T> RegionCells(float width, Fact<T, IGameCountryData?> country) => Cells(
        new TableColumn(Terms.Region, width),
        row => row.Show(CountryFacts.Continent.Of(country), new Label { Style = Text.Muted }),
        CountryFacts.Continent.Of(country));

    /// <param name="key">What the column is sorted by.</param>
    /// <inheritdoc cref="Cells(TableColumn, Func{TView, Widget})"/>
    protected Cells<T> Cells<TValue>(TableColumn column, Func<TView, Widget> compose, Fact<T, TValue> key) =>
        Cells(column, compose) with { Key = subject => (IComparable)key.Read(World, subject)! };
}

/// <summary>The whole empire in tables. The game is paused, so that the player can buy without a hurry. It opens at the last tab.</summary>
public sealed class PlayerDashboardersScreen : GameScreen, IInputCanClosedUI
{
    private readonly Sheet _sheet = new();
    private readonly BaseCountriesDashboardPanel[] _dashboards =
    [
        new StatisticsDashboard(),
        new RocketsAirDefenseDashboard(),
        new CountriesProductionsDashboardPanel(),
        new CountriesMilitaryDashboardPanel(),
        new CountriesInfluenceDashbordPanel(),
        new DiplomacyDashboard(),
    ];

    private readonly PlayerView _me = new();
    private int _last;

    protected override bool HoldsTime => true;

    public void Init() => ShowDashboard(_last);

    public void InitAt<TDashboard>()
        where TDashboard : BaseCountriesDashboardPanel =>
            ShowDashboard(Array.FindIndex(_dashboards, static dashboard => dashboard is TDashboard));

    protected override Widget Compose()
    {
        for (var i = 0; i < _dashboards.Length; i++)
        {
            var tab = i;
            _sheet.AddTab(_dashboards[i].Term, () => ShowDashboard(tab));
            _sheet.Panel.Add(_dashboards[i]);
        }

        var about = new Fact<PlayerData, string?>(
            (world, player) => world.SayInPause(_dashboards[_last].About.Read(world, player)),
            _dashboards.Aggregate(News.None, (all, dashboard) => all | dashboard.About.OldAfter));
        _me.Follow(about, text => _sheet.AboutText.Text = text ?? "");
        _sheet.Add(_me);
        return _sheet;
    }

    private void ShowDashboard(int chosen)
    {
        _last = chosen;
        for (var i = 0; i < _dashboards.Length; i++)
            _dashboards[i].Active = i == chosen;

        _sheet.OpenTab(_sheet.Tabs[chosen]);
        _sheet.Icon = _dashboards[chosen].Icon;
        _sheet.TitleText.Term = _dashboards[chosen].Term;
        _dashboards[chosen].Init();
        _me.UpdateView();
    }
}
