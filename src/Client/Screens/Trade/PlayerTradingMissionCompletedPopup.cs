using Client.Shell;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Game.Economy.Trading;

namespace Client.Screens.Trade;

/// <summary>
/// Fleets are home: from where, and what they bring. All that come together share one line. It goes at a click, or after some time.
/// </summary>
public sealed partial class PlayerTradingMissionCompletedPopup : AsyncSingleButtonPopUp, IInputCanClosedUI
{
    private const double SecondsToRead = 6;

    /// <summary>Real seconds in which further fleets join the line. Later ones get a new line, which can be read for long enough.</summary>
    private const double SecondsToJoin = 3;

    private readonly ArrivalsLine _line = new();
    [Service] private Clock _clock;
    private Arrivals _fleets = new();
    private double _secondsRead;

    protected override bool IsInFront => false;

    /// <summary>Tells of one more fleet.</summary>
    public void Init(TradingMissionData mission)
    {
        if (_secondsRead > SecondsToJoin)
            (_fleets, _secondsRead) = (new Arrivals(), 0);

        _fleets.Add(mission.ClientCountryKey, mission.IncomeReward, mission.RewardResources.Select(reward => (reward.Key, reward.Count)));
        _line.Show(_fleets);
        _line.AboutText.Term = _fleets.Count == 1 ? Terms.FleetIsBack : Terms.FleetsAreBack;
    }

    protected override Widget Compose() => _line.Compose(AnswerButton);

    /// <summary>Only while it can be seen.</summary>
    protected override void EachFrame()
    {
        _secondsRead += _clock.UnscaledDeltaTime;
        if (_secondsRead > SecondsToRead)
            Hide();
    }
}

/// <summary>Tells the player of each fleet that comes home.</summary>
public sealed partial class PlayerTradingMissionCompletedPopupsHandler : Component
{
    [Service] private IWorldTradingsMissionsManager _trade;
    [Service] private IGameplayPopUpsManager _popUps;

    protected override void WhenCreated() => _trade.OnCompletedMission += _popUps.ShowTradingMissionCompletedPopUp;

    protected override void WhenDestroyed() => _trade.OnCompletedMission -= _popUps.ShowTradingMissionCompletedPopUp;
}
