using Game.Exploration;

namespace Client.Views;

/// <summary>How far a mission has come, for whatever moves with it in every frame. The rules take it a step further only now and then.</summary>
public sealed class MissionProgress(TimedMission mission)
{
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
        (_step, _sinceStep) = time.CurrentTime == _step ? (_step, _sinceStep + mission.Speed * seconds) : (time.CurrentTime, 0);

        // A pause may take back the time since the last step. Then it waits, as nobody travels backwards.
        Share = Math.Clamp((_step + _sinceStep) / Math.Max(time.TargetTime, 0.001f), Share, 1);
    }
}
