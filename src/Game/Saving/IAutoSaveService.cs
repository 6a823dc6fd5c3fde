namespace Game.Saving;

/// <summary>Saves the game without being asked.</summary>
public interface IAutoSaveService
{
    /// <summary>Tells whether a save that interrupts the game has begun or ended.</summary>
    event Action<bool>? OnSaving;

    /// <param name="tick">Seconds of game time since the last call.</param>
    void UpdateAutoSave(float tick);

    /// <summary>The player turns to something else: saves, unless that has just been done.</summary>
    Task FlushOnPauseAsync();

    /// <summary>The player leaves the world: whatever has happened so far is saved.</summary>
    /// <returns>False when that failed, so that leaving would lose something.</returns>
    Task<bool> SaveBeforeLeaving();
}
