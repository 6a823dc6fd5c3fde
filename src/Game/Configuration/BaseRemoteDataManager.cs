using Foundation.Logging;
using Foundation.Services;
using Foundation.Storage;
using Game.Configuration.Requests;

namespace Game.Configuration;

/// <summary>The root of one data set of the game.</summary>
public interface IRemoteConfigsData
{
    int Version { get; }

    /// <summary>Whether the game can be played with it.</summary>
    bool IsValidate { get; }
}

/// <summary>Loads one data set and gives access to it.</summary>
public interface IRemoteDataManager
{
    /// <summary>Reads the data set. May run beside other data sets, on any thread.</summary>
    Task InitLocalConfigsAsync();

    Task DeleteSaveFile();

    string GetSaveFileName();

    /// <returns>0 while nothing is loaded.</returns>
    int GetConfigVersion();

    /// <summary>Corrects and completes the data set, and prepares its indexes, once all data sets are loaded.</summary>
    void CheckAndUpdatedSettingsData();

    /// <summary>For developers: ignores the player's copy of this data set. Set it before loading.</summary>
    bool IsIgnoreSavedConfig { get; set; }

    /// <summary>Whether the game plays with the player's copy, which he may have changed.</summary>
    bool UsesSavedCopy { get; }

    /// <summary>Uses the shipped file instead of the player's copy, which isn't deleted.</summary>
    Task GiveUpSavedCopy();

    /// <summary>Logs the data set as it is in use, with corrections and defaults.</summary>
    void PrintJson();

    /// <summary>Logs where the player's copy lies.</summary>
    void PrintFilePath();

    /// <summary>Writes the data set as it is in use into the folder JSONS beside the player's copies.</summary>
    Task CreateJsonFile();
}

/// <summary>
/// Loads a data set from what ships with the game, or from the copy in the player's folder when that one isn't older.
/// </summary>
/// <typeparam name="T">The root record of the data set.</typeparam>
public abstract partial class BaseRemoteDataManager<T> : IRemoteDataManager where T : class, IRemoteConfigsData
{
    [Service] private IGameDataManager _gameDataManager;
    private T? _currentSettingsData;

    protected T CurrentSettingsData
    {
        get => _currentSettingsData
            ?? throw new InvalidOperationException(
                $"'{GetSaveFileName()}' is asked before it is loaded. Await IGameDataManager.InitAsync first.");
        set => _currentSettingsData = value;
    }

    public bool IsIgnoreSavedConfig { get; set; }

    public bool UsesSavedCopy { get; private set; }

    /// <summary>The pictures for the keys of the data set; data sets hold none themselves.</summary>
    [Service] protected GamePictures Pictures { get; private set; }

    public async Task InitLocalConfigsAsync()
    {
        var shippedText = await _gameDataManager.ReadFileAsync(GetShippedFilePath(), GetSaveFileName());
        var hasCopies = _gameDataManager.UsesSavedCopies && !IsIgnoreSavedConfig;
        var savedText = hasCopies ? await ReadSavedCopyAsync() : null;

        // Mostly the copy equals the shipped file: then there is nothing to compare or write.
        var isCopied = savedText != null && shippedText != null && savedText.AsSpan().SequenceEqual(shippedText);
        var shipped = ParseShipped(shippedText);
        var saved = isCopied ? null : ParseSavedCopy(savedText);

        UsesSavedCopy = saved?.Version >= shipped.Version;
        _currentSettingsData = UsesSavedCopy ? saved : shipped;

        if (shippedText != null && !isCopied && !UsesSavedCopy && hasCopies)
            await SaveCopyAsync(shippedText);
    }

    public async Task GiveUpSavedCopy()
    {
        _currentSettingsData = ParseShipped(await _gameDataManager.ReadFileAsync(GetShippedFilePath(), GetSaveFileName()));
        UsesSavedCopy = false;
    }

    public async Task DeleteSaveFile()
    {
        if (!await _gameDataManager.DeleteFileAsync(GetSaveFilePath(), GetSaveFileName()))
            LoggingSystem.LogError($"[{GetType().Name}] Deleted file is failed", LogChannel.Data);
    }

    public abstract string GetSaveFileName();

    public int GetConfigVersion() => _currentSettingsData?.Version ?? 0;

    public abstract void CheckAndUpdatedSettingsData();

    public void PrintJson()
    {
        if (_currentSettingsData != null)
            LoggingSystem.LogError(_gameDataManager.Write(_currentSettingsData), LogChannel.Data);
    }

    public void PrintFilePath() => LoggingSystem.LogError(Path.Combine(GetSaveFilePath(), GetSaveFileName()), LogChannel.Data);

    public async Task CreateJsonFile()
    {
        var text = GameJson.Utf8.GetBytes(_gameDataManager.Write(CurrentSettingsData));
        await _gameDataManager.SaveFileAsync(text, Path.Combine(_gameDataManager.Folders.Player, "JSONS"), GetSaveFileName());
        LoggingSystem.LogError($"Create Json '{GetSaveFileName()}: Success!'", LogChannel.Data);
    }

    /// <summary>Asks a server for its version of the data set. The game itself doesn't use it.</summary>
    public Task<RequestResult<T>> SendGetRemoteConfigs(IConfigsRequests requests, CancellationToken token = default) =>
        requests.Send<T>(GetSaveFileName(), token);

    /// <summary>The replacement for a missing file; null where the game needs the file.</summary>
    protected virtual T? GenerateDefaultSettings() => null;

    /// <summary>Fills in what a shipped file may leave out, before it is checked.</summary>
    protected virtual void Complete(T shipped) { }

    private string GetSaveFilePath() => Path.Combine(_gameDataManager.Folders.Player, "Configs");

    private string GetShippedFilePath() => Path.Combine(_gameDataManager.Folders.Content, "JSON");

    private T ParseShipped(byte[]? text)
    {
        var data = _gameDataManager.Parse<T>(text, Path.Combine(GetShippedFilePath(), GetSaveFileName())) ?? GenerateDefaultSettings();

        if (data == null)
            throw new FileNotFoundException($"'{GetSaveFileName()}' is missing in '{GetShippedFilePath()}'. Install the game again.");

        Complete(data);
        return data.IsValidate
            ? data
            : throw new InvalidDataException(
                $"'{GetSaveFileName()}' in '{GetShippedFilePath()}' lacks what {typeof(T).Name} needs. Run tools/ContentCheck.");
    }

    private async Task<byte[]?> ReadSavedCopyAsync()
    {
        try
        {
            var text = await _gameDataManager.ReadFileAsync(GetSaveFilePath(), GetSaveFileName());
            if (text == null)
                LoggingSystem.Log($"[{GetType().Name}] No file", LogChannel.Data);

            return text;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            LogUnusableCopy(failure);
            return null;
        }
    }

    /// <returns>None when it can't be played with.</returns>
    private T? ParseSavedCopy(byte[]? text)
    {
        try
        {
            return _gameDataManager.Parse<T>(text, Path.Combine(GetSaveFilePath(), GetSaveFileName())) is { IsValidate: true } saved
                ? saved
                : null;
        }
        catch (Exception failure)
        {
            // The shipped data are used instead of an unusable copy.
            LogUnusableCopy(failure);
            return null;
        }
    }

    private async Task SaveCopyAsync(byte[] text)
    {
        try
        {
            await _gameDataManager.SaveFileAsync(text, GetSaveFilePath(), GetSaveFileName());
            LoggingSystem.Log($"[{GetType().Name}] Saved file: {GetSaveFilePath()}", LogChannel.Data);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // The data set is loaded: the copy only helps at the next start.
            LoggingSystem.LogError(
                $"[{GetType().Name}] No copy of '{GetSaveFileName()}' could be kept: {failure.Message}", LogChannel.Data);
        }
    }

    private void LogUnusableCopy(Exception failure) =>
        LoggingSystem.LogError(
            $"[{GetType().Name}] Load configs from file is Error! \n Error: {failure.Message}", LogChannel.Initialization);
}
