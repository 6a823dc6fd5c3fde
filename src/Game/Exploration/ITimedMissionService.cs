namespace Game.Exploration;

/// <summary>Missions that are over after a time.</summary>
public interface ITimedMissionService : IDisposable
{
    /// <summary>Somebody has left, has come back, or is new.</summary>
    event Action? OnExplorersUpdate;

    int GetFreeExplorersCount();

    void Init();

    /// <param name="seconds">Game time since the last call.</param>
    void UpdateMissions(float seconds);
}
