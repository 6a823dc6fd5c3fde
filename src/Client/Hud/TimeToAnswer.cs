using Foundation.Time;
using Game.Session;

namespace Client.Hud;

/// <summary>
/// Lets a fast game run at its normal speed while the player hasn't read yet that he is about to lose a country. Then it is as fast again as he wants it.
/// </summary>
public sealed class TimeToAnswer
{
    /// <summary>Real seconds in which anybody can finish what he is at, and read of a danger.</summary>
    private const double SecondsToDecide = 60;

    /// <summary>Real seconds for which nothing slows the game again after the player has chosen a speed in spite of a danger.</summary>
    private const double Calm = 300;

    /// <summary>Real seconds after which he is told why. Mostly, he has read of the danger by then.</summary>
    private const double SecondsToWonder = 2;

    private IGameTimeManager _time = null!;
    private NotificationManager _notifications = null!;
    private Clock _clock = null!;
    private bool _isWaiting;
    private double _calmUntil;

    public void Construct(IGameTimeManager time, NotificationManager notifications, Clock clock) => (_time, _notifications, _clock) = (time, notifications, clock);

    /// <param name="secondsLeft">Game time.</param>
    /// <param name="token">Ends with whoever tells of the danger.</param>
    public void Begin(double secondsLeft, CancellationToken token)
    {
        if (_isWaiting || _clock.RealTime < _calmUntil || secondsLeft >= _time.GetTimeFor(SecondsToDecide))
            return;

        _time.SlowDown();
        _isWaiting = _time.IsSlowedDown;
        if (_isWaiting)
            Explain(token).Forget();
    }

    /// <summary>He has read of it, or there is nothing left to read.</summary>
    public void End()
    {
        if (!_isWaiting)
            return;

        _isWaiting = false;
        if (_time.IsSlowedDown)
            _time.GoOnAsChosen();
        else
            _calmUntil = _clock.RealTime + Calm;
    }

    private async Task Explain(CancellationToken token)
    {
        await Delay.Real(SecondsToWonder, token);
        if (_isWaiting && _time.IsSlowedDown)
            _notifications.ShowNotification(Terms.TimeToAnswer, isHiddenAfterwards: true);
    }
}
