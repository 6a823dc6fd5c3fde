using Foundation.Logging;
using Foundation.Services;
using Foundation.Storage;
using Game.Saving;
using Game.World.Players;
using Newtonsoft.Json;

namespace Game.Configuration;

/// <summary>Loads all data of the game at the start, and reads and writes its files.</summary>
public interface IGameDataManager
{
    GameFolders Folders { get; }

    /// <summary>Whether the player has copies of the data sets that he may change. Without them, the shipped files count.</summary>
    bool UsesSavedCopies { get; }

    /// <summary>Completes when every data set is loaded and checked, and the list of saved games is there.</summary>
    Task InitAsync();

    /// <summary>Reads a record from a file.</summary>
    /// <returns>None when there is no such file, or nothing in it.</returns>
    /// <exception cref="InvalidDataException">The text is broken; the message says where.</exception>
    Task<T?> LoadFileAsync<T>(string path, string fileName) where T : class;

    /// <summary>Replaces the file as a whole and makes the folder when there is none.</summary>
    Task SaveFileAsync(byte[] data, string path, string fileName);

    /// <summary>The record as the text of a file.</summary>
    string Write(object record);

    /// <summary>The raw text of a file, to compare it before it is parsed.</summary>
    /// <returns>None when there is no such file, or nothing in it.</returns>
    Task<byte[]?> ReadFileAsync(string path, string fileName);

    /// <returns>False when the file is still there.</returns>
    Task<bool> DeleteFileAsync(string path, string fileName);

    /// <param name="file">Named in the message when the text can't be understood.</param>
    /// <exception cref="InvalidDataException">The text is broken; the message says where.</exception>
    T? Parse<T>(byte[]? text, string file) where T : class;
}

/// <summary>Loads every data set at once, then lets each check itself.</summary>
public sealed partial class GameDataManager(GameFolders folders, bool usesSavedCopies = true) : IGameDataManager
{
    private readonly GameJson _json = new(GameRecordTypes.Create(), emptyKeepsDefault: true);
    private readonly Dictionary<object, Task> _loading = [];

    [Service] private IReadOnlyList<IRemoteDataManager> _remoteDataManagers;
    [Service] private IReadOnlyList<IShippedAssets> _assets;
    [Service] private ISaveService? _saveService;
    [Service] private IPlayersDataManager? _playersDataManager;

    public GameFolders Folders => folders;
    public bool UsesSavedCopies => usesSavedCopies;

    /// <summary>Can be called long before the data sets are needed, and again after a change of the files.</summary>
    public void BeginLoading()
    {
        // The texts and the pictures of countries are the largest files, so they are started first.
        foreach (var assets in _assets)
            if (!_loading.ContainsKey(assets))
                _loading.Add(assets, Task.Run(assets.LoadAsync));

        foreach (var manager in _remoteDataManagers)
            if (!_loading.ContainsKey(manager))
                _loading.Add(manager, Task.Run(manager.InitLocalConfigsAsync));
    }

    public async Task InitAsync()
    {
        BeginLoading();

        // No world is played yet, so the main thread is free to open the window and to paint the loading screen.
        await Task.WhenAll(Task.Run(CheckAll), Task.Run(() => _saveService?.InitAsync() ?? Task.CompletedTask));
        _playersDataManager?.Init();
    }

    private async Task CheckAll()
    {
        await Task.WhenAll(_loading.Values);
        _loading.Clear();

        // In the order of registration: quests, for example, need the list of countries.
        foreach (var manager in _remoteDataManagers)
        {
            try
            {
                manager.CheckAndUpdatedSettingsData();
            }
            catch (Exception failure) when (manager.UsesSavedCopy)
            {
                LoggingSystem.LogError(
                    $"The copy of '{manager.GetSaveFileName()}' can't be played with, so what ships counts: {failure.Message}",
                    LogChannel.Initialization);
                await manager.GiveUpSavedCopy();
                manager.CheckAndUpdatedSettingsData();
            }
        }
    }

    public async Task<T?> LoadFileAsync<T>(string path, string fileName) where T : class =>
        Parse<T>(await ReadFileAsync(path, fileName), Path.Combine(path, fileName));

    public async Task SaveFileAsync(byte[] data, string path, string fileName)
    {
        Directory.CreateDirectory(path);
        await File.WriteAllBytesAsync(Path.Combine(path, fileName), data);
    }

    public string Write(object record) => _json.Write(record);

    public Task<byte[]?> ReadFileAsync(string path, string fileName)
    {
        // The caller is on a thread of its own already. Another one would take longer to start than the file to read.
        var file = Path.Combine(path, fileName);
        return Task.FromResult(File.Exists(file) && File.ReadAllBytes(file) is { Length: > 0 } text ? text : null);
    }

    public Task<bool> DeleteFileAsync(string path, string fileName)
    {
        try
        {
            File.Delete(Path.Combine(path, fileName));
            return Task.FromResult(true);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return Task.FromResult(false);
        }
    }

    public T? Parse<T>(byte[]? text, string file) where T : class
    {
        if (text == null)
            return null;

        try
        {
            return _json.Read<T>(new MemoryStream(text));
        }
        catch (JsonException failure)
        {
            throw new InvalidDataException($"'{file}' can't be read: {failure.Message}", failure);
        }
    }
}

/// <summary>The folders of the shipped content and of the player's files.</summary>
public sealed record GameFolders(string Content, string Player);
