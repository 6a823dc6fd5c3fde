namespace Game.Configuration;

/// <summary>One file of shipped content.</summary>
/// <typeparam name="T">What the file holds.</typeparam>
public abstract class BaseShippedAssets<T> : IShippedAssets where T : class
{
    private IGameDataManager _gameDataManager = null!;
    private T? _data;

    public string FilePath => $"{Folder}/{FileName}";

    protected virtual string Folder => "Assets";
    protected abstract string FileName { get; }

    protected T Data => _data
        ?? throw new InvalidOperationException($"'{FileName}' is asked before it is loaded. Await IGameDataManager.InitAsync first.");

    public void Construct(IGameDataManager gameDataManager) => _gameDataManager = gameDataManager;

    public async Task LoadAsync()
    {
        var folder = _gameDataManager.Folders.Content;
        _data = await _gameDataManager.LoadFileAsync<T>(folder, FilePath)
            ?? throw new FileNotFoundException($"'{FilePath}' is missing in '{folder}'. Install the game again.");
    }
}
