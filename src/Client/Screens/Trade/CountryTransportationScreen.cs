using Client.Shell;
using Client.Widgets;
using Engine.Widgets;
using Game.Configuration.Keys;
using Game.Economy.Trading;

namespace Client.Screens.Trade;

/// <summary>The player's trade: his fleets, what other countries want, and what makes ships and researchers better.</summary>
[FillsTab(CountryTab.Trade)]
public sealed class CountryTransportationScreen : BaseCountryScreen, IInputCanClosedUI
{
    private Voyages _voyages = null!;

    public void Construct(Voyages voyages) => _voyages = voyages;

    protected override Widget ComposeTab() => new Column
    {
        Gap = 18,

        // Once all fleets have left, gold points to what makes them better.
        Components = [new BestOffer()],
        Children =
        [
            new Row
            {
                Grow = 1,
                Gap = 24,
                Across = Alignment.Fill,
                Children = [new ActivatedTradingMissionsViewController { Width = 420 }, new PlayerTradingScreen { Grow = 1 }],
            },
            new PlayerUpgrades(UpgradeKeys.CountShips, UpgradeKeys.ShipsCapacity, UpgradeKeys.CountResearchers, UpgradeKeys.SpeedExploring) { FindGain = key => _voyages.GetGainOfNextLevel(key) },
        ],
    };
}
