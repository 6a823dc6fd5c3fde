namespace Game.Saving;

/// <summary>Keeps the records that the game saves, one file for each key.</summary>
/// <remarks>What is asked for one key happens in the order of the calls, so a read sees every write begun before it.</remarks>
public interface IStorageService
{
    /// <param name="data">A record, or a text that is JSON already.</param>
    /// <param name="isUseNewThread">Otherwise the file is written before the call returns.</param>
    Task SaveJSON(string key, object? data, bool isUseNewThread);

    /// <returns>The text of the record, from the backup if need be; null when there is none.</returns>
    Task<string?> GetJSON(string key, bool isUseNewThread);

    /// <summary>Reads a record as the first versions of the game kept it.</summary>
    Task<string?> GetJSONOld(string key, bool isUseNewThread);

    /// <returns>The keys of all records that there are, if only as a backup.</returns>
    IReadOnlySet<string> GetAllKeys();

    /// <summary>Deletes one record and its backup.</summary>
    Task DeleteJSON(string key);

    /// <summary>Deletes everything that belongs to one saved game.</summary>
    /// <param name="key">The number of the game.</param>
    Task DeleteAllJSONWithKey(string key);

    /// <summary>Writes a large record. What it holds at the time of the call counts, so it may change at once.</summary>
    Task SaveJSONStreamed<T>(string key, T? record) where T : class;

    /// <returns>The record, from the backup if need be; null when there is none that can be understood.</returns>
    Task<T?> LoadJSONStreamed<T>(string key) where T : class;
}
