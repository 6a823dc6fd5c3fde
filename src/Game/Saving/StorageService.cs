using System.Collections.Concurrent;
using Foundation.Logging;
using Foundation.Storage;

namespace Game.Saving;

/// <summary>Keeps the records that the game saves, one file for each key.</summary>
/// <remarks>Calls for the same key run in their order, so a read sees every write before it.</remarks>
public interface IStorageService
{
    /// <param name="data">A record, or a text that is JSON already.</param>
    /// <param name="isUseNewThread">Otherwise the file is written before the call returns.</param>
    Task SaveJSON(string key, object? data, bool isUseNewThread);

    /// <returns>The text of the record, from the backup if need be; null when there is none.</returns>
    Task<string?> GetJSON(string key, bool isUseNewThread);

    /// <summary>Reads a record as the first versions of the game kept it.</summary>
    Task<string?> GetJSONOld(string key, bool isUseNewThread);

    /// <returns>The keys of all records, also of those that exist only as a backup.</returns>
    IReadOnlySet<string> GetAllKeys();

    /// <summary>Deletes one record and its backup.</summary>
    Task DeleteJSON(string key);

    /// <summary>Deletes everything that belongs to one saved game.</summary>
    /// <param name="key">The number of the game.</param>
    Task DeleteAllJSONWithKey(string key);

    /// <summary>Writes a large record as it is now. It may change right after the call.</summary>
    Task SaveJSONStreamed<T>(string key, T? record) where T : class;

    /// <param name="isWhole">Whether a readable record is usable. Without it, all are.</param>
    /// <returns>The record, from the backup if need be; null when there is none that can be used.</returns>
    Task<T?> LoadJSONStreamed<T>(string key, Predicate<T>? isWhole = null) where T : class;

    /// <inheritdoc cref="SafeFile.IsBroken"/>
    bool IsBroken(string key);
}

/// <summary>Writes and reads the save files in the player's folder.</summary>
public sealed class StorageService(DataFolder folder, GameJson json) : IStorageService, IDisposable
{
    private readonly ConcurrentDictionary<string, WorkQueue> _queues = new();

    public async Task SaveJSON(string key, object? data, bool isUseNewThread)
    {
        if (string.IsNullOrEmpty(key))
        {
            LoggingSystem.LogError("SaveJSON called with null/empty key — refusing to write.", LogChannel.Data);
            return;
        }

        var text = data as string ?? json.Write(data);
        if (text.Length > 0)
            await Run(key, isUseNewThread, () => Write(key, "Atomic", () => folder.WriteText(key, text)));
    }

    public Task<string?> GetJSON(string key, bool isUseNewThread) =>
        string.IsNullOrEmpty(key) ? Task.FromResult<string?>(null) : Run(key, isUseNewThread, () => folder.Read(key, ReadText));

    public Task<string?> GetJSONOld(string key, bool isUseNewThread) =>
        string.IsNullOrEmpty(key) ? Task.FromResult<string?>(null) : Run(key, isUseNewThread, () => ReadOld(key));

    public IReadOnlySet<string> GetAllKeys() => folder.Files().Select(SafeFile.NameOf).Where(folder.Exists).ToHashSet();

    public Task DeleteJSON(string key) => Run(key, isUseNewThread: true, () => Delete(key));

    public Task DeleteAllJSONWithKey(string key)
    {
        // Any other key could match the files of other games.
        if (string.IsNullOrEmpty(key) || !key.All(char.IsAsciiDigit))
        {
            LoggingSystem.LogError($"'{key}' is no number of a saved game — nothing is deleted.", LogChannel.Data);
            return Task.CompletedTask;
        }

        // A file that is still waiting to be written belongs to the game too.
        var names = folder.Files().Select(SafeFile.NameOf).Concat(_queues.Keys).Where(name => BelongsTo(name, key)).Distinct();
        return Task.WhenAll(names.ToList().Select(name => Run(name, isUseNewThread: true, () => Delete(name))));
    }

    public async Task SaveJSONStreamed<T>(string key, T? record) where T : class
    {
        if (string.IsNullOrEmpty(key))
        {
            LoggingSystem.LogError("SaveJSONStreamed called with null/empty key — refusing to write.", LogChannel.Data);
            return;
        }

        if (record == null)
            return;

        var write = WriterOf(record);
        await Run(key, isUseNewThread: true, () => Write(key, "Streamed atomic", () => folder.Write(key, write)));
    }

    public Task<T?> LoadJSONStreamed<T>(string key, Predicate<T>? isWhole = null) where T : class
    {
        return string.IsNullOrEmpty(key)
            ? Task.FromResult<T?>(null)
            : Run(
                key,
                isUseNewThread: true,
                () => folder.Read(key, stream => Read(stream, json)) ?? folder.Read(key, stream => Read(stream, json.Forgiving())));

        T? Read(Stream stream, GameJson json) => json.Read<T>(stream) is { } record && isWhole?.Invoke(record) != false ? record : null;
    }

    public bool IsBroken(string key) => folder.IsBroken(key);

    /// <summary>The end of the program: waits for all writes.</summary>
    public void Dispose()
    {
        foreach (var queue in _queues.Values)
            queue.RunHere(static () => true);
    }

    /// <summary>Copies the content now: the game goes on while a worker writes.</summary>
    private Action<Stream> WriterOf(object record)
    {
        if (record is ISnapshot living)
        {
            var snapshot = living.TakeSnapshot();
            return stream => json.Write(stream, snapshot);
        }

        var content = new MemoryStream();
        json.Write(content, record);
        return content.WriteTo;
    }

    private Task<T> Run<T>(string key, bool isUseNewThread, Func<T> work)
    {
        var queue = _queues.GetOrAdd(key, _ => new WorkQueue());
        return isUseNewThread ? queue.Run(work) : Task.FromResult(queue.RunHere(work));
    }

    private static bool Write(string key, string kind, Action write)
    {
        try
        {
            write();
            return true;
        }
        catch (Exception failure)
        {
            LoggingSystem.Critical($"{kind} save failed for key '{key}': {failure}", LogChannel.Data);
            throw;
        }
    }

    private static string? ReadText(Stream stream)
    {
        var text = new StreamReader(stream, GameJson.Utf8).ReadToEnd();
        GameJson.Check(text);
        return text.Length > 0 ? text : null;
    }

    private string? ReadOld(string key)
    {
        var values = folder.Read(key, FlatJsonDictionary.Read);
        return values != null && values.TryGetValue(key, out var value) ? value as string : null;
    }

    private bool Delete(string name)
    {
        try
        {
            folder.Delete(name);
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            LoggingSystem.LogWarning($"'{name}' can't be deleted: {failure.Message}", LogChannel.Data);
            return false;
        }
    }

    private static bool BelongsTo(string name, string key) =>
        name.EndsWith(key, StringComparison.Ordinal) && (name.Length == key.Length || !char.IsAsciiDigit(name[^(key.Length + 1)]));
}
