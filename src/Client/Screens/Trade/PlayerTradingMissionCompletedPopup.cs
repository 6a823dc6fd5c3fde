using System.Numerics;
using Client.Hud;
using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Input;
using Engine.Objects;
using Engine.Screens;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Services;
using Foundation.Time;
using Game.Economy.Trading;
using Game.Progress.Tutorial;

namespace Client.Screens.Trade;

/// <summary>
/// Fleets are home: from where, and what they bring. All that come together share one line, from which they can leave again. It goes at a
/// click, or after some time.
/// </summary>
public sealed partial class PlayerTradingMissionCompletedPopup : AsyncSingleButtonPopUp, IInputCanClosedUI
{
    private const double SecondsToRead = 6;

    /// <summary>The same where the fleets can be sent again: the mouse has to get there first.</summary>
    private const double SecondsToSend = 12;

    /// <summary>Real seconds in which further fleets join the line. Later ones get a new line, which can be read for long enough.</summary>
    private const double SecondsToJoin = 3;

    /// <summary>Units of the screen. A mouse so near is on its way to a click.</summary>
    private const float NearMouse = 200;

    /// <summary>
    /// Real seconds after which a resting mouse no longer keeps the line open: it may cover something that needs an answer.
    /// </summary>
    private const double SecondsOfRest = 6;

    /// <summary>Between the words and the button below them.</summary>
    private static readonly Edges BelowWords = new(0, 10, 0, 3);

    private readonly SendFleetsButton _sending = new() { Grow = 1 };
    private readonly ArrivalsLine _line;
    [Service] private Clock _clock;
    [Service] private Foreground _foreground;
    [Service] private Pointer _pointer;
    [Service] private ITutorialService _tutorial;
    private Arrivals _fleets = new();
    private double _secondsRead;
    private Vector2 _mouse;
    private double _moved;

    public PlayerTradingMissionCompletedPopup()
    {
        _line = new ArrivalsLine { Answer = _sending };
        _sending.OnSent += () => Answer(true);
    }

    protected override bool IsInFront => false;

    /// <summary>Tells of one more fleet.</summary>
    public void Init(TradingMissionData mission)
    {
        if (_secondsRead > SecondsToJoin)
            (_fleets, _secondsRead) = (new Arrivals(), 0);

        // A lesson that shows the line wouldn't let him click the button.
        _sending.Active = !_tutorial.IsAnyTutorialActive;
        _fleets.Add(mission.ClientCountryKey, mission.IncomeReward, mission.RewardResources.Select(reward => (reward.Key, reward.Count)));
        _line.Show(_fleets);
        _line.AboutText.Term = _fleets.Count == 1 ? Terms.FleetIsBack : Terms.FleetsAreBack;
    }

    protected override Widget Compose()
    {
        var line = _line.Compose(AnswerButton);
        line.Anchors = Anchors.BottomRight;
        return line;
    }

    /// <summary>Only while it can be seen.</summary>
    protected override void EachFrame()
    {
        var isBelowSheet = _foreground.Top is not null;
        _line.PutAnswer(isBelowSheet);
        _sending.Margin = !isBelowSheet && _sending.Button.Active ? BelowWords : default;
        AnswerButton.Width = isBelowSheet && _sending.Button.Active ? ArrivalsLine.LongWidth : ArrivalsLine.Width;
        if (_pointer.Position != _mouse)
            (_mouse, _moved) = (_pointer.Position, _clock.RealTime);

        if (_sending.Button.Active && _clock.RealTime < _moved + SecondsOfRest && _pointer.IsNear(AnswerButton, NearMouse))
            return;

        _secondsRead += _clock.UnscaledDeltaTime;
        if (_secondsRead > (_sending.Button.Active ? SecondsToSend : SecondsToRead))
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
