using Engine.Widgets;
using Engine.Widgets.Views;
using Foundation.Services;
using Game.Economy.Trading;

namespace Client.Views.Economy;

/// <summary>The time until other countries want other things. While the player is choosing, it waits.</summary>
public sealed partial class TradingMissionRefreshTimeView : BaseUIView
{
    [Service] private IWorldTradingsMissionsManager _trade;
    private (bool IsWaiting, int Seconds)? _shown;

    /// <summary>Stands before the time.</summary>
    public required Label Caption { get; set; }

    public required Label Text { get; set; }

    public override void UpdateView() => Write(_trade.SecondsToNewMissions);

    protected override void WhenEnabled()
    {
        _trade.OnRefreshMissionsTimerUpdated += Write;
        UpdateView();
    }

    protected override void WhenDisabled() => _trade.OnRefreshMissionsTimerUpdated -= Write;

    private void Write(float time)
    {
        var now = (IsWaiting: time <= 0, Seconds: (int)time);
        if (now == _shown)
            return;

        _shown = now;
        Caption.Term = now.IsWaiting ? Terms.NewOffersWait : Terms.NewOffersIn;
        Text.Text = now.IsWaiting ? "" : $"{now.Seconds / 60:00}:{now.Seconds % 60:00}";
    }
}
