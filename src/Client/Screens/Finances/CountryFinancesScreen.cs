using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Sound;
using Engine.Widgets;
using Foundation.Services;
using Game.Economy.Money;
using Game.Economy.Shops;
using Game.Economy.Upgrades;
using Game.World.Countries;

namespace Client.Screens.Finances;

/// <summary>The player's bank: a new loan, those that he is paying back, and better terms for all of them.</summary>
[FillsTab(CountryTab.Finances)]
public sealed partial class CountryFinancesScreen : BaseCountryScreen, IInputCanClosedUI
{
    private readonly PlayerView _me = new();
    private readonly LoanScreen _newLoan = new() { Width = 600 };
    private readonly TakedLoansViewsController _loans = new() { Grow = 1 };
    [Service] private IWorldCountryShop _shop;

    public override void Init(IGameCountryData country, CountryTab tab)
    {
        base.Init(country, tab);
        _newLoan.Init();
    }

    protected override Widget ComposeTab()
    {
        _newLoan.OnAmountChanged += amount => _loans.LimitBar.Wanted = amount;
        return new Row
        {
            Gap = 24,
            Across = Alignment.Fill,
            Children =
            [
                _newLoan,
                new Column
                {
                    Grow = 1,
                    Gap = 20,
                    Children =
                    [
                        _loans,
                        new Column
                        {
                            Children =
                            [
                                new SectionHead { Term = Terms.BetterTerms },
                                _me.ShowEach(BankFacts.Upgrades, new Column { Gap = 12 }, ComposeUpgrade),
                            ],
                        },
                    ],
                },
            ],
            Components = [_me],
        };
    }

    private PurchaseRow ComposeUpgrade(FactsView<IGameUpgradeData> upgrade)
    {
        var row = new PurchaseRow
        {
            Steps = { Width = 68 },
            GainText = { Width = 130 },
            Button = { IsSecond = true, ClickSound = SoundId.BANK_LIMIT_UPGRADE },
        };
        upgrade.Show(UpgradeFacts.Icon, row.IconImage);
        upgrade.Show(UpgradeFacts.Name, row.NameText);
        upgrade.Show(UpgradeFacts.Description, row.AboutText);
        upgrade.Explain(UpgradeFacts.Sight, row.Names);
        upgrade.Follow(BankFacts.Gain, gain => row.GainText.Text = gain ?? "");
        upgrade.Follow(UpgradeFacts.Itself, track =>
        {
            row.ShowLevel(track?.CurrentUpgradeLevel ?? 0, track?.UpgradesLevels.Max(level => level.Level) ?? 0);
            row.Button.Purchase = track is null || CountryData is not { } country
                ? null
                : _shop.Sell(new PlayerUpgradeShopItemData(country.Key, track.Key));
        });
        return row;
    }
}
