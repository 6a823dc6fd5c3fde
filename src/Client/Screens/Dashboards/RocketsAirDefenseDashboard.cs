using Client.Screens.Army;
using Client.Screens.Country;
using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Services;
using Foundation.Values;
using Game.Configuration.Keys;
using Game.Economy.Shops;
using Game.Economy.Upgrades;
using Game.Military.Armies;
using Game.World.Countries;
using Game.World.Records;
using ArmyView = Client.Views.Facts.FactsView<Game.Military.Armies.IGameArmyData>;

namespace Client.Screens.Dashboards;

/// <summary>
/// The rocket systems and air defences of all countries of the player, and what they fire. Submarines have a place of their own.
/// </summary>
public sealed partial class RocketsAirDefenseDashboard : BaseTableDashboardPanel<IGameArmyData, ArmyView>
{
    private static readonly Fact<IGameArmyData, IGameCountryData?> Country = new(
        (world, army) => world.Countries.GetCountryGameData(army.OwnerCountryKey));

    /// <summary>Upgrades lie at home, for all countries of the player.</summary>
    private static readonly Fact<IGameArmyData, IGameUpgradeData?> Track = new(
        (world, army) => army.OwnerCountryKey == world.Me.BaseCountryKey ? army.Upgrades.FirstOrDefault() : null, News.Armies);

    private readonly Table<IGameArmyData> _table;
    [Service] private IWorldCountryShop _shop;
    [Service] private IGameplayScreensManager _screens;

    public RocketsAirDefenseDashboard()
    {
        _table = new Table<IGameArmyData>(
            CountryCells(312, Country),
            Cells(
                new TableColumn(Terms.Weapon, 256),
                army => Named(
                    army.Show(ArmyFacts.Icon, new Image { Width = 30, Height = 30, Tint = Shades.ArmyPolicy }),
                    army.Show(ArmyFacts.Name, new Label { Style = Text.Body })),
                ArmyFacts.Name),
            Cells(
                new TableColumn(Terms.OnTheMap, 150, Align: TextAlign.End),
                army => Gauge(
                    army,
                    ArmyFacts.Fullness,
                    army.Show(ArmyFacts.ObjectsOfMost, new Label { Style = Text.Strong }),
                    new ProgressBar { Colour = Shades.ArmyPolicy }),
                ArmyFacts.Objects),
            Space(34),
            Sale(new TableColumn("", 190), Terms.Build, army => new WorldMapArmyShopItemData(army.OwnerCountryKey, army.Key)),
            Cells(
                new TableColumn(Terms.Missiles, 150, Align: TextAlign.End),
                army => army.Show(ArmyFacts.UnitsOfMost, new Label { Style = Text.Strong, Align = TextAlign.End }),
                ArmyFacts.Units),
            Space(34),
            Sale(
                new TableColumn("", 190),
                Terms.BuyMissiles,
                army => new ArmyUnitsShopItemData(army.OwnerCountryKey, army.Key, army.Units[0].Key, 1)),
            Cells(new TableColumn(Terms.NextLevel, Align: TextAlign.End), ComposeUpgrade))
        {
            GroupOf = army => army.OwnerCountryKey,
        };
        _table.OnRowClicked += army => _screens.ShowCountryArmyScreen(World.Countries.GetCountryGameData(army.OwnerCountryKey)!, army.Key);
        Add(WithSight(_table, CountryScenery.OfHome(ArmyKeys.RocketSystem)));
    }

    public override string Term => Terms.Rockets;

    public override Picture Icon { get; } = new("icons/rocket");

    /// <summary>3 on the map</summary>
    public override Fact<PlayerData, string?> About { get; } = new(
        (world, player) => world.Say(Terms.CountOnMap, ArmiesOf(world, player).Sum(army => army.CurrentCount).ToString(null, null)),
        News.Owners | News.Armies);

    public override void Init() => _table.Items = [.. ArmiesOf(World, World.Me)];

    private static IEnumerable<IGameWorldMapArmyData> ArmiesOf(WorldSources world, PlayerData player) =>
        PlayerFacts.AllCountries.Read(world, player)!.Countries
            .SelectMany(country => country.Armies.BaseArmies.OfType<IGameWorldMapArmyData>())
            .Where(army => army.ArmyType != ArmyType.Submarine);

    private Cells<IGameArmyData> Sale(TableColumn column, string verb, Func<IGameArmyData, CountryShopItemData> itemOf) => new(
        column,
        () => new Row { Children = [new PurchaseButton { Verb = verb, IsSecond = true, Width = 160 }] },
        (cell, army) => ((PurchaseButton)cell.Children[0]).Purchase = _shop.Sell(itemOf(army)));

    private Row ComposeUpgrade(ArmyView army)
    {
        var button = new PurchaseButton { Verb = Terms.Improve, IsSecond = true, Width = 160 };
        army.Follow(Track, track => button.Purchase =
            track == null ? null : _shop.Sell(new ArmyUpgradeShopItemData(army.Data!.OwnerCountryKey, army.Data.Key, track.Key)));
        return new Row
        {
            Gap = 12,
            Children =
            [
                army.Show(SelectedArmyUpgradesShop.GainOfNext.Of(Track), new Label { Style = Text.Small, Colour = Theme.Good }),
                army.ShowIf(Track, button),
            ],
        };
    }
}
