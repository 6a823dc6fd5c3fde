using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Foundation.Values;
using Game.Configuration.Keys;

namespace Client.Screens.World;

/// <summary>The explored part of the world, and buttons to explore more.</summary>
public sealed class ExploreScreen : GameScreen, IInputCanClosedUI
{
    private readonly PlayerView _me = new();

    public ExploredCountriesChartTableView Table { get; } = new(3) { Grow = 1 };

    public void Init() => Table.Init();

    public override void Open()
    {
        base.Open();
        Table.GoOn();
    }

    protected override Widget Compose()
    {
        var sheet = new Sheet
        {
            Title = Terms.Explorations,
            Icon = new Picture("icons/compass"),
            Body = new Column
            {
                Gap = 18,
                Children = [Table, new PlayerUpgrades(UpgradeKeys.CountResearchers, UpgradeKeys.SpeedExploring)],
            },
        };
        _me.Show(PlayerFacts.KnowledgeOfWorld, sheet.AboutText);
        sheet.Resources.Add(new SendExplorersButton { Button = { Height = MoneyPanel.PanelHeight } });
        sheet.Add(_me);
        return sheet;
    }
}
