using Client.Shell;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Values;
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

/// <summary>
/// The whole empire in tables. The game stands still meanwhile, so that the player can buy in peace. It opens at the tab that was seen last.
/// </summary>
public sealed class PlayerDashboardersScreen : GameScreen, IInputCanClosedUI
{
    private readonly Sheet _sheet = new();
    private readonly BaseCountriesDashboardPanel[] _dashboards = [new StatisticsDashboard(), new CountriesProductionsDashboardPanel(), new DiplomacyDashboard()];
    private readonly PlayerView _me = new();
    private int _last;

    protected override bool HoldsTime => true;

    public void Init() => ShowDashboard(_last);

    protected override Widget Compose()
    {
        for (var i = 0; i < _dashboards.Length; i++)
        {
            var tab = i;
            _sheet.AddTab(_dashboards[i].Term, () => ShowDashboard(tab));
            _sheet.Panel.Add(_dashboards[i]);
        }

        var about = new Fact<PlayerData, string?>(
            "DashboardAbout",
            (world, player) => _dashboards[_last].About.Read(world, player),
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
