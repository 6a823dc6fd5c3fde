using Game.NewGame;
using Game.Saving;
using Game.World.Records;

namespace Game.World;

/// <summary>Makes a new world, loads and saves it, and hands it to everyone else. It lives as long as the program.</summary>
public interface IWorldDataManager
{
    /// <summary>Makes a world and saves it as two new entries, so that it can be continued from its first second on.</summary>
    /// <returns>The saving, which goes on while the world is already played.</returns>
    Task<Task> GenerateNewWorldData(WorldSettingsPresetData settings);

    /// <summary>Makes the world ahead that will probably be asked for.</summary>
    void PrepareNewWorldData(WorldSettingsPresetData settings);

    /// <summary>Loads the world of the current saved game.</summary>
    /// <returns>False when there is no world that can be played.</returns>
    Task<bool> TryLoadWorldData(SaveType saveType);

    /// <summary>Whether the current world was made, and not loaded.</summary>
    bool IsNewWorldData { get; }

    /// <returns>None after a world was left, and before the first one.</returns>
    WorldData? GetCurrentWorldData();

    /// <summary>Saves the world as it is when all that has been decided has happened. Wait for it before you leave the world.</summary>
    Task SaveGameState(SaveType saveType);

    void UpdateGameTime(DateTime date);

    void ResetWorldData();
}
