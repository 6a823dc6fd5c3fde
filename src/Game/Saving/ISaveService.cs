using Game.World.Records;

namespace Game.Saving;

/// <summary>Keeps the list of saved games, and the world of each.</summary>
public interface ISaveService
{
    event Action<SaveData>? OnDeletedSave;

    event Action<SaveData>? OnAddedSave;

    /// <summary>Reads the list.</summary>
    Task InitAsync();

    Task DeleteSaveData(SaveData save);

    /// <summary>The game that is played. Worlds are saved to it and loaded from it.</summary>
    SaveData? GetCurrentSaveData();

    /// <summary>The list itself.</summary>
    Saves GetAllSaves();

    void SetCurrentSaveData(SaveData save);

    /// <summary>Adds an entry and makes it the current one. An automatic save belongs to the game that was created before it.</summary>
    SaveData CreateNewSaving(string country, string name, ConfigType configType, SaveType saveType);

    bool IsInitialized { get; }

    /// <param name="keyPrefix">The number of the current game is added to it.</param>
    Task SaveData<T>(string keyPrefix, T record, SaveType saveType) where T : class;

    /// <returns>None when there is no world that can be understood.</returns>
    Task<WorldData?> LoadData(string key);

    /// <summary>The game that "continue" means.</summary>
    SaveData? GetLastSave();

    List<SaveData> GetSavesNewestFirst();
}
