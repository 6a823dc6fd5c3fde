namespace Game.ComputerPlayers;

/// <summary>Lets the computer players act, one after the other.</summary>
public interface IGameTurnsManager
{
    void Init();

    /// <param name="seconds">Game time since the last call.</param>
    /// <param name="time">Game time since the session began.</param>
    void UpdateTurns(float seconds, float time);
}
