namespace Game.Exploration;

/// <summary>Missions that are over after a time.</summary>
public interface ITimedMissionService : IDisposable
{
    void Init();

    /// <param name="seconds">Game time since the last call.</param>
    void UpdateMissions(float seconds);
}
