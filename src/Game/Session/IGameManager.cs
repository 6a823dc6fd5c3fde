namespace Game.Session;

/// <summary>Runs one session of the game from its start to its end.</summary>
public interface IGameManager : IDisposable
{
    /// <summary>The camera has arrived at the player's country, and the calendar begins.</summary>
    event Action? OnInitializedGame;

    /// <summary>The world is running from now on.</summary>
    event Action? OnStartedGame;

    event Action? OnWonGame;

    event Action? OnLostGame;

    /// <summary>Whether the world can be saved: it has started completely, and the game isn't over.</summary>
    bool IsWorthSaving { get; }

    TimerController GameTimer { get; }

    /// <summary>Makes sure that there is a world, and starts all its services.</summary>
    /// <returns>False when that failed. The world then stands still.</returns>
    Task<bool> InitGameAsync();

    Task StartGame();

    void WonGame();

    void LoseGame();

    /// <param name="source">What pauses the game, or ends its own pause. Several can pause it at once.</param>
    void SetPauseGameState(bool isPaused, object source);
}
