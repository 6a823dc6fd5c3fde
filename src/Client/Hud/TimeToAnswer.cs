using Game.Session;

namespace Client.Hud;

/// <summary>
/// Lets a fast game run at its normal speed while somebody waits for the player's answer, who else would be gone before it is read. Then it is as fast
/// again as before. Whatever speed the player chooses meanwhile counts.
/// </summary>
public sealed class TimeToAnswer
{
    /// <summary>Real seconds in which anybody can notice a letter, read it and make up his mind.</summary>
    private const double SecondsToDecide = 60;

    private readonly HashSet<object> _questions = [];
    private IGameTimeManager _time = null!;
    private NotificationManager _notifications = null!;
    private float _speedBefore;

    private bool IsSlow => _questions.Count > 0 && _time.ChosenTimeScale == _time.DefaultNormalTime;

    public void Construct(IGameTimeManager time, NotificationManager notifications) => (_time, _notifications) = (time, notifications);

    /// <param name="question">What waits. <see cref="End"/> wants the same.</param>
    /// <param name="secondsLeft">Game time.</param>
    public void Begin(object question, double secondsLeft)
    {
        var speed = IsSlow ? _speedBefore : _time.ChosenTimeScale;
        if (speed <= _time.DefaultNormalTime || secondsLeft >= SecondsToDecide * speed)
            return;

        var isNews = !IsSlow;
        _speedBefore = speed;
        _questions.Add(question);
        if (!isNews)
            return;

        _time.SetGameTimeScale(_time.DefaultNormalTime, isSetCurrentNormalTime: true);
        _notifications.ShowNotification(Terms.TimeToAnswer, isHiddenAfterwards: true);
    }

    /// <summary>Also for what the game wasn't too fast for.</summary>
    public void End(object question)
    {
        var wasSlow = IsSlow;
        if (!_questions.Remove(question) || _questions.Count > 0 || !wasSlow)
            return;

        // What the courier has lent may be over by now.
        var fastest = _time.IsLockedTimeScalesUnlocked ? GameTimeManager.MaxTimeScale : GameTimeManager.MaxFreeTimeScale;
        _time.SetGameTimeScale(Math.Min(_speedBefore, fastest), isSetCurrentNormalTime: true);
    }
}
