using System.Numerics;
using Client.Screens.Country;
using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Foundation.Services;
using Game.Configuration.Keys;
using Game.Economy.Money;
using Game.Economy.Shops;
using Game.Economy.Upgrades;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Screens.Buildings;

/// <summary>What a country of the player makes, and all that he can build there.</summary>
[FillsTab(CountryTab.Production)]
public sealed partial class CountryProductionsScreen : BaseCountryScreen, IInputCanClosedUI
{
    private const float RoomForBar = 14;

    /// <summary>Only the home has it.</summary>
    private static readonly Fact<PlayerData, IReadOnlyList<IGameUpgradeData>?> Boost = new(
        (world, _) => world.UpgradeOf(UpgradeKeys.BoostResources) is { } track ? [track] : null, News.Resources);

    private readonly ProductionBuildingsShop _factories = new() { Grow = 1 };
    private readonly PublicBuildingsShop _publicBuildings = new();
    private readonly CountryView _country = new();

    /// <summary>Where a colony's army stands, and its land: it has only one public building above them.</summary>
    private readonly CountryScenery _base = new() { IsShaded = false, LeastHeight = 120, Grow = 1, Height = 0 };
    private readonly CountryScenery _land = new() { IsShaded = false, LeastHeight = 120, Grow = 1, Height = 0 };
    private readonly PlayerView _me = new();
    private readonly Column _boost = new();
    private readonly StrategicResourcesPanelInfo _resources = new() { Active = false };

    [Service] private IWorldCountryShop _shop;

    public CountryProductionsScreen() => _boost.Add(_me.ShowEach(Boost, new Column(), ComposeBoost));

    /// <summary>Only at home: there all resources come together.</summary>
    public Toggle ResourcesButton { get; } = new() { Term = Terms.Resources, Look = ButtonLook.Secondary with { Height = 48 } };

    public override void Init(IGameCountryData country, CountryTab tab)
    {
        base.Init(country, tab);
        _factories.Show(country);
        _publicBuildings.Show(country);
        _country.Init(country);
        _boost.Active = ResourcesButton.Active = !country.IsColony;
        _base.Active = _land.Active = country.IsColony;
        ResourcesButton.IsOn = false;
    }

    protected override Widget ComposeTab()
    {
        _publicBuildings.Padding = new Edges(0, 0, RoomForBar, 0);
        _land.Follow(_country, CountryFacts.Info);
        _country.Follow(ArmyFacts.Base.Of(CountryFacts.Army(ArmyKeys.Soldiers)), picture => _base.Picture = picture);
        var shops = new Row
        {
            Gap = 24,
            Across = Alignment.Fill,
            Children =
            [
                new ScrollArea { Grow = 1, Content = new Column { Gap = 8, Children = [_factories, _boost] } },
                new Column
                {
                    Width = 430,
                    Gap = 16,
                    Children =
                    [
                        new ScrollArea { Margin = new Edges(0, 0, -RoomForBar, 0), Content = _publicBuildings },
                        _base,
                        _land,
                    ],
                },
            ],
        };
        ResourcesButton.OnValueChanged += isOn => (_resources.Active, shops.Active) = (isOn, !isOn);
        Sheet.BesideTabs.Add(ResourcesButton);
        return new Widget { Children = [shops, _resources], Components = [_me, _country] };
    }

    private PurchaseRow ComposeBoost(FactsView<IGameUpgradeData> upgrade)
    {
        var row = new PurchaseRow
        {
            MinSize = new Vector2(0, 95),
            Padding = new Edges(12, 10, 18, 10),
            Button = { IsSecond = true, Width = 126 },
        };
        upgrade.Show(UpgradeFacts.Icon, row.IconImage);
        upgrade.Show(UpgradeFacts.Name, row.NameText);
        upgrade.Show(UpgradeFacts.Description, row.AboutText);
        upgrade.Follow(UpgradeFacts.Itself, track => row.ShowLevel(
            track?.CurrentUpgradeLevel ?? 0, track?.UpgradesLevels.Max(level => level.Level) ?? 0));
        upgrade.Follow(UpgradeFacts.Key, key => row.Button.Purchase = key is null || CountryData is not { } home
            ? null
            : _shop.Sell(new PlayerUpgradeShopItemData(home.Key, key)));
        return row;
    }
}
