using Engine.Widgets;
using Engine.Widgets.Views;
using Game.Economy.Trading;

namespace Client.Views.Economy;

/// <summary>How long it takes until other countries want other things.</summary>
public sealed class TradingMissionRefreshTimeView : BaseUIView
{
    private IWorldTradingsMissionsManager _trade = null!;
    private int _shownSeconds = -1;

    public required Label Text { get; set; }

    public void Construct(IWorldTradingsMissionsManager trade) => _trade = trade;

    public override void UpdateView() => Write(_trade.GetPlayerTradingData().SecondsToNewMissions);

    protected override void WhenEnabled()
    {
        _trade.OnRefreshMissionsTimerUpdated += Write;
        UpdateView();
    }

    protected override void WhenDisabled() => _trade.OnRefreshMissionsTimerUpdated -= Write;

    private void Write(float time)
    {
        var seconds = Math.Max((int)time, 0);
        if (seconds == _shownSeconds)
            return;

        _shownSeconds = seconds;
        Text.Text = $"{seconds / 60:00}:{seconds % 60:00}";
    }
}
