using Engine.Widgets;
using Engine.Widgets.Views;
using Foundation.Services;
using Game.Economy.Trading;

namespace Client.Views.Economy;

/// <summary>The time until other countries want other things. While the player is choosing, it waits.</summary>
public sealed partial class TradingMissionRefreshTimeView : BaseUIView
{
    [Service] private IWorldTradingsMissionsManager _trade;
    private int _shownSeconds = -1;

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
        var seconds = Math.Max((int)MathF.Ceiling(time), 0);
        if (seconds == _shownSeconds)
            return;

        _shownSeconds = seconds;
        Caption.Term = seconds > 0 ? Terms.NewOffersIn : Terms.NewOffersWait;
        Text.Text = seconds > 0 ? Figures.Countdown(seconds) : "";
    }
}
