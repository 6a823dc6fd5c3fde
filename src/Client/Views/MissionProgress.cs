using Game.Exploration;

namespace Client.Views;

/// <summary>How far a mission has come, for whatever moves with it in every frame. The rules take it a step further only now and then.</summary>
public sealed class MissionProgress(TimedMission mission)
{
    /// <summary>Which share of a difference is gone after a second, roughly.</summary>
    private const float CatchingUp = 1.5f;

    private float _step = mission.ProgressTime.CurrentTime;
    private float _sinceStep;

    /// <summary>From 0 to 1.</summary>
    public float Share { get; private set; } = mission.ProgressTime.GetCurrentNormalizedTime();

    /// <summary>Nobody can know it of a mission that doesn't move.</summary>
    public float? SecondsLeft => mission.Speed > 0 ? (1 - Share) * mission.ProgressTime.TargetTime / mission.Speed : null;

    /// <param name="seconds">Game time since the last frame.</param>
    public void Move(float seconds)
    {
        var time = mission.ProgressTime;
        var way = mission.Speed * seconds;
        (_step, _sinceStep) = time.CurrentTime == _step ? (_step, _sinceStep + way) : (time.CurrentTime, 0);

        // The first step may be longer than the time since the start, and a pause takes some back. Neither is worth a leap.
        var length = Math.Max(time.TargetTime, 0.001f);
        var next = Share + way / length;
        next += ((_step + _sinceStep) / length - next) * Math.Min(seconds * CatchingUp, 1);
        Share = Math.Clamp(next, Share, 1);
    }
}
