using Client.Screens.Country;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Values;
using Game.Configuration.Keys;
using Game.Military.Armies;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Screens.Dashboards;

/// <summary>The armies of all countries of the player. Each country hires for all of them at once, and a click on it leads to the choice.</summary>
public sealed class CountriesMilitaryDashboardPanel : BaseTableDashboardPanel<IGameCountryData, CountryView>
{
    private const int PowerColumn = 6;

    private static readonly Fact<IGameCountryData, IGameCountryData?> Itself = new("Country", (_, country) => country);
    private static readonly Fact<IGameCountryData, bool> IsHome = new("IsHome", (world, country) => country.Key == world.Me.BaseCountryKey);

    private readonly Table<IGameCountryData> _table;
    private CountryShopCounter _counter = null!;
    private CountryUnitsShopItemHandler _hiring = null!;
    private IGameplayScreensManager _screens = null!;

    public CountriesMilitaryDashboardPanel()
    {
        _table = new Table<IGameCountryData>(
            Cells(
                new TableColumn(Terms.Country, 285),
                country => Named(country.Show(CountryFacts.Flag, new Flag()), country.Show(CountryFacts.Name, new Label { Style = Text.Strong })),
                CountryFacts.Name),
            Cells(new TableColumn(Terms.Region, 180), country => country.Show(CountryFacts.Continent, new Label { Style = Text.Muted }), CountryFacts.Continent),
            UnitsIn(ArmyKeys.Soldiers, Terms.Soldiers),
            UnitsIn(ArmyKeys.Drones, Terms.Drones),
            UnitsIn(ArmyKeys.Tanks, Terms.Tanks),
            Cells(new TableColumn(Terms.AllUnits, 130), country => country.Show(CountryFacts.UnitsOfMost, new Label { Style = Text.Body }), CountryFacts.Units),
            Cells(new TableColumn(Terms.Power, 120), country => country.Show(CountryFacts.ArmyPower, new Label { Style = Text.Strong }), CountryFacts.ArmyPower),
            Cells(new TableColumn(Terms.ForAllArmies, Align: TextAlign.End), ComposeSale));
        _table.OnRowClicked += country => _screens.ShowCountryUpgradeArmyScreen(country);
        _table.SortBy(PowerColumn);
        Add(_table);
    }

    public override string Term => Terms.Military;

    public override Picture Icon => CountrySigns.Army;

    /// <summary>261 free places · 515 power</summary>
    public override Fact<PlayerData, string?> About { get; } = new(
        "MilitaryDashboardAbout",
        (world, player) => $"{world.Say(Terms.FreePlaces, Figures.Whole(FreePlaces(world, player)))}<color=#66707F> · </color>"
            + world.Say(Terms.CountOfPower, Figures.Short(PlayerFacts.ArmyPower.Read(world, player) ?? 0)),
        News.Owners | News.Armies);

    public void Construct(CountryShopCounter counter, CountryUnitsShopItemHandler hiring, IGameplayScreensManager screens) =>
        (_counter, _hiring, _screens) = (counter, hiring, screens);

    public override void Init() => _table.Items = PlayerFacts.AllCountries.Read(World, World.Me)!.Countries;

    private static double FreePlaces(WorldSources world, PlayerData player) => PlayerFacts.AllCountries.Read(world, player)!.Countries
        .SelectMany(country => country.Armies.GetAllAbstractArmies())
        .Sum(army => Math.Max(army.GetMaxCountUnits() - army.GetCurrentTotalCountUnits(), 0));

    private Cells<IGameCountryData> UnitsIn(string army, string title) => Cells(
        new TableColumn(title, 120),
        country =>
        {
            var count = country.Show(ArmyFacts.UnitsOfMost.Of(CountryFacts.Army(army)), new Label { Style = Text.Body });
            country.Follow(ArmyFacts.Fullness.Of(CountryFacts.Army(army)), share => count.Colour = share >= 1 ? Theme.Gold : null);
            return count;
        },
        ArmyFacts.Units.Of(CountryFacts.Army(army)));

    /// <summary>Hires for this country. Room is made at home, for all countries of the player.</summary>
    private Row ComposeSale(CountryView country)
    {
        var room = new PurchaseButton { Verb = Terms.MoreRoom, IsSecond = true, Width = 210 };
        var hire = new PurchaseButton { Verb = Terms.Hire, Width = 160 };
        var count = new Figure<IGameCountryData>("HireMaxCount", (_, shown) => _hiring.CountUnits(shown.Key) is > 0 and var most ? most : null, Figures.Signed, News.Armies);
        country.Follow(Itself, shown =>
        {
            hire.Purchase = shown == null ? null : _counter.Sell(new CountryUnitsShopItemData(shown.Key));
            room.Purchase = shown == null ? null : _counter.Sell(new CountryRoomShopItemData(shown.Key));
        });
        return new Row
        {
            Gap = 14,
            Children =
            [
                country.ShowIf(IsHome, room),
                country.Show(count, new Label { Style = Text.Strong, Colour = Theme.Good, Width = 60, Align = TextAlign.End }),
                hire,
            ],
        };
    }
}
