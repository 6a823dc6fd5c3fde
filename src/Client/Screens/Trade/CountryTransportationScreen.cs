using Client.Shell;
using Client.Widgets;
using Engine.Widgets;
using Game.Configuration.Keys;

namespace Client.Screens.Trade;

/// <summary>The player's trade: his fleets, what other countries want, and what makes ships and researchers better.</summary>
[FillsTab(CountryTab.Trade)]
public sealed class CountryTransportationScreen : BaseCountryScreen, IInputCanClosedUI
{
    protected override Widget ComposeTab() => new Column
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
            new PlayerUpgrades(UpgradeKeys.CountShips, UpgradeKeys.ShipsCapacity, UpgradeKeys.CountResearchers, UpgradeKeys.SpeedExploring),
        ],
    };
}
