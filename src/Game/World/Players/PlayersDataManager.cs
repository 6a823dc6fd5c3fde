namespace Game.World.Players;

/// <inheritdoc cref="IPlayersDataManager"/>
public sealed class PlayersDataManager : IPlayersDataManager
{
    private readonly Dictionary<string, IPlayerPresetData> _playerCache = [];

    private IPlayersDataAssetsCollection _assets = null!;

    public void Construct(IPlayersDataAssetsCollection assets) => _assets = assets;

    public void Init()
    {
        _playerCache.Clear();
        foreach (var player in _assets.GetAllPlayers())
            _playerCache[player.Key] = player;
    }

    public IPlayerPresetData? GetPlayer(string key) => _playerCache.GetValueOrDefault(key);

    public List<IPlayerPresetData> GetAllPlayers() => [.. _assets.GetAllPlayers()];
}
