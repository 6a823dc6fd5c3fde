using Client.Screens.Country;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Services;
using Foundation.Values;
using Game.Configuration.Keys;
using Game.Economy.Shops;
using Game.Military.Armies;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Screens.Dashboards;

/// <summary>
/// The armies of all countries of the player. Each country hires for all of them at once, several can be ticked and hire together, and a
/// click on one leads to the choice.
/// </summary>
public sealed partial class CountriesMilitaryDashboardPanel : BaseTableDashboardPanel<IGameCountryData, CountryView>
{
    private const int PowerColumn = 6;

    private readonly Table<IGameCountryData> _table;

    /// <summary>Room is made at home, for all countries of the player.</summary>
    private readonly PurchaseButton _room = new() { Verb = Terms.MoreRoom, IsSecond = true, MinSize = new(220, 0) };

    [Service] private IWorldCountryShop _shop;
    [Service] private IGameplayScreensManager _screens;

    public CountriesMilitaryDashboardPanel()
    {
        _table = new Table<IGameCountryData>(
            CountryCells(310, CountryFacts.Itself),
            RegionCells(170, CountryFacts.Itself),
            UnitsIn(ArmyKeys.Soldiers, Terms.Soldiers),
            UnitsIn(ArmyKeys.Drones, Terms.Drones),
            UnitsIn(ArmyKeys.Tanks, Terms.Tanks),
            Cells(
                new TableColumn(Terms.AllUnits, 200, Align: TextAlign.End),
                country => country.Show(CountryFacts.UnitsOfMost, new Label { Style = Text.Body, Align = TextAlign.End }),
                CountryFacts.Units),
            Cells(
                new TableColumn(Terms.Power, 170, Align: TextAlign.End),
                country => Gauge(
                    country,
                    ShareOfLargest(CountryFacts.UnitsPower),
                    country.Explain(CountryFacts.PowerOfMost, country.Show(CountryFacts.UnitsPower, new Label { Style = Text.Strong })),
                    new ProgressBar { Colour = Shades.ArmyPolicy }),
                CountryFacts.UnitsPower),
            Cells(
                new TableColumn("", 116, Align: TextAlign.End),
                country => country.Show(ForSale, new Label
                {
                    Style = Text.Strong, Colour = Theme.Good, Align = TextAlign.End, Smallest = 16,
                })),
            new Cells<IGameCountryData>(
                new TableColumn(Terms.HireAllKinds),
                () => new TickedPurchase(new PurchaseButton
                {
                    Verb = Terms.Hire, IsSecond = true, Width = 190, HighestAbout = Terms.HireAllKindsFull,
                }),
                (cell, country) => ((TickedPurchase)cell).Show(new CountryUnitsShopItemData(country.Key))));
        _table.OnRowClicked += country => _screens.ShowCountryUpgradeArmyScreen(country);
        _table.SortBy(PowerColumn);
        var cart = new CartView { InvitationTerm = Terms.TickArmies };
        cart.OnBought += _table.Refresh;
        _room.OnOfferShown += () => _room.Active = _room.Offer.State != OfferState.Highest;
        Add(WithSight(_table, CountryScenery.OfHome(ArmyKeys.Soldiers), cart, _room));
    }

    public override string Term => Terms.Military;

    public override Picture Icon => CountrySigns.Army;

    /// <summary>261 free places · 515 power</summary>
    public override Fact<PlayerData, string?> About { get; } = new(
        (world, player) => $"{world.Say(Terms.FreePlaces, Figures.People(FreePlaces(world, player)))}{Text.Dot}"
            + world.Say(Terms.CountOfPower, Figures.Short(GroupFacts.ArmyPower.Of(PlayerFacts.AllCountries).Read(world, player) ?? 0)),
        News.Owners | News.Armies);

    public override void Init()
    {
        _shop.ClearShopCart();
        _room.Purchase = _shop.Sell(new CountryRoomShopItemData(World.Me.BaseCountryKey));
        Show(_table, PlayerFacts.AllCountries.Read(World, World.Me)!.Countries, CountryFacts.UnitsPower);
    }

    /// <summary>+8 units</summary>
    private static readonly Fact<IGameCountryData, string?> ForSale = new(
        (world, country) => world.Get<CountryUnitsShopItemHandler>().CountUnits(country.Key) is > 0 and var most
            ? world.Say(Terms.GainOfRoom, Figures.Whole(most))
            : null,
        News.Armies);

    private static double FreePlaces(WorldSources world, PlayerData player) => PlayerFacts.AllCountries.Read(world, player)!.Countries
        .SelectMany(country => country.Armies.GetAllAbstractArmies())
        .Sum(army => army.GetFreePlaces());

    private Cells<IGameCountryData> UnitsIn(string army, string title) => Cells(
        new TableColumn(title, 130, Align: TextAlign.End),
        country =>
        {
            var count = country.Show(
                ArmyFacts.Units.Of(CountryFacts.Army(army)), new Label { Style = Text.Body, Align = TextAlign.End });
            country.Follow(ArmyFacts.Fullness.Of(CountryFacts.Army(army)), share => count.Colour = share >= 1 ? Theme.Gold : null);
            return count;
        },
        ArmyFacts.Units.Of(CountryFacts.Army(army)));
}
