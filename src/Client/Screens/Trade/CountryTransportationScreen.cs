using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Game.Configuration.Keys;
using Game.Economy.Money;
using Game.Economy.Upgrades;
using Game.World.Records;

namespace Client.Screens.Trade;

/// <summary>The player's trade: his fleets, what other countries want, and what makes ships and researchers better.</summary>
[FillsTab(CountryTab.Trade)]
public sealed class CountryTransportationScreen : BaseCountryScreen, IInputCanClosedUI
{
    private static readonly Fact<PlayerData, IReadOnlyList<IGameUpgradeData>?> Upgrades = UpgradeFacts.OfPlayer(
        UpgradeKeys.CountShips, UpgradeKeys.ShipsCapacity, UpgradeKeys.CountResearchers, UpgradeKeys.SpeedExploring);

    private CountryShopCounter _counter = null!;

    public void Construct(CountryShopCounter counter) => _counter = counter;

    protected override Widget ComposeTab()
    {
        var me = new PlayerView();
        var head = new SectionHead { Term = Terms.Upgrades };
        head.SumText.Term = Terms.SharedByAll;
        return new Column
        {
            Gap = 18,
            Children =
            [
                new Row
                {
                    Grow = 1,
                    Gap = 24,
                    Across = Alignment.Fill,
                    Children = [new ActivatedTradingMissionsViewController { Width = 420 }, new PlayerTradingScreen { Grow = 1 }],
                },
                new Column { Children = [head, me.ShowEach(Upgrades, new Row { Gap = 16, Height = 88, Across = Alignment.Fill }, ComposeUpgrade)] },
            ],
            Components = [me],
        };
    }

    private Box ComposeUpgrade(FactsView<IGameUpgradeData> upgrade)
    {
        var button = new PurchaseButton { MinSize = new(92, 0) };
        upgrade.Follow(UpgradeFacts.Key, key => button.Purchase = key is null || CountryData is not { } country
            ? null
            : _counter.Sell(new PlayerUpgradeShopItemData(country.Key, key)));
        return new Box
        {
            Style = BoxStyles.Row,
            Padding = new Edges(16, 0),
            Grow = 1,
            Width = 0,
            Children =
            [
                new Row
                {
                    Gap = 14,
                    Children =
                    [
                        upgrade.Show(UpgradeFacts.Icon, new Image { Width = 44, Height = 44, Tint = Theme.Bright }),
                        new Column
                        {
                            Grow = 1,
                            Children =
                            [
                                upgrade.Show(UpgradeFacts.Name, new Label { Style = Text.Strong with { Size = 20, LineHeight = 1.3f } }),
                                new Row
                                {
                                    Gap = 10,
                                    Children =
                                    [
                                        upgrade.Show(UpgradeFacts.LevelOfAll, new Label { Style = Text.Small }),
                                        upgrade.Show(UpgradeFacts.Gain, new Label { Style = Text.Small, Colour = Theme.Good }),
                                    ],
                                },
                            ],
                        },
                        button,
                    ],
                },
            ],
        };
    }
}
