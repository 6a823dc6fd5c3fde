namespace Game.Session;

/// <summary>Leads one session of the game from its start to its end.</summary>
public interface IGameManager
{
    event Action? OnStartedGame;
}
