using Foundation.Services;

namespace Game.Configuration;

/// <summary>Shipped content that is no data set: pictures of things, skills, layouts.</summary>
public interface IShippedAssets
{
    /// <summary>Where it lies in the content folder.</summary>
    string FilePath { get; }

    Task LoadAsync();
}

/// <summary>One file of shipped content.</summary>
/// <typeparam name="T">What the file holds.</typeparam>
public abstract partial class BaseShippedAssets<T> : IShippedAssets where T : class
{
    [Service] private IGameDataManager _gameDataManager;
    private T? _data;

    public string FilePath => $"{Folder}/{FileName}";

    protected virtual string Folder => "Assets";
    protected abstract string FileName { get; }

    protected T Data
    {
        get =>
            _data
                ?? throw new InvalidOperationException(
                    $"'{FileName}' is asked before it is loaded. Await IGameDataManager.InitAsync first.");
        set => _data = value;
    }

    public virtual async Task LoadAsync()
    {
        var folder = _gameDataManager.Folders.Content;
        _data = await _gameDataManager.LoadFileAsync<T>(folder, FilePath)
            ?? throw new FileNotFoundException($"'{FilePath}' is missing in '{folder}'. Install the game again.");
    }
}
