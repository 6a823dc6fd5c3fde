using Foundation.Services;
using Game.Configuration;
using Game.Configuration.Checks;
using Game.Configuration.Keys;

namespace Game.World.Players;

/// <summary>All computer players that are made by hand. Every other country gets one of its own.</summary>
public sealed class PlayersSettingsData
{
    public List<PlayerPresetSettingsData> Players { get; set; } = [];
}

/// <summary>A computer player that was made by hand.</summary>
public interface IPlayerPresetData
{
    string Key { get; }
    string Nickname { get; }
    string BaseCountry { get; }
    string? Leader { get; }
    IReadOnlyList<string> ColonizedCountries { get; }
    string? Color { get; }
}

/// <inheritdoc cref="IPlayerPresetData"/>
public sealed class PlayerPresetSettingsData : IPlayerPresetData
{
    public string Key { get; set; } = "";
    public string Nickname { get; set; } = "";
    public string BaseCountry { get; set; } = "";
    public string? Leader { get; set; }
    public List<string> ColonizedCountries { get; set; } = [];
    public string? Color { get; set; }

    IReadOnlyList<string> IPlayerPresetData.ColonizedCountries => ColonizedCountries;
}

/// <summary>Holds the computer players that ship with the game.</summary>
public interface IPlayersDataAssetsCollection
{
    IReadOnlyList<PlayerPresetSettingsData> GetAllPlayers();
}

/// <inheritdoc cref="IPlayersDataAssetsCollection"/>
public sealed class PlayersDataAssetsCollection : BaseShippedAssets<PlayersSettingsData>, IPlayersDataAssetsCollection
{
    protected override string FileName => "Players.json";

    public IReadOnlyList<PlayerPresetSettingsData> GetAllPlayers() => Data.Players;
}

/// <summary>Knows the computer players that are made by hand.</summary>
public interface IPlayersDataManager
{
    void Init();

    IPlayerPresetData? GetPlayer(string key);

    List<IPlayerPresetData> GetAllPlayers();
}

/// <inheritdoc cref="IPlayersDataManager"/>
public sealed partial class PlayersDataManager : IPlayersDataManager
{
    private readonly Dictionary<string, IPlayerPresetData> _playerCache = [];

    [Service] private IPlayersDataAssetsCollection _assets;

    public void Init()
    {
        _playerCache.Clear();
        foreach (var player in _assets.GetAllPlayers())
            _playerCache[player.Key] = player;
    }

    public IPlayerPresetData? GetPlayer(string key) => _playerCache.GetValueOrDefault(key);

    public List<IPlayerPresetData> GetAllPlayers() => [.. _assets.GetAllPlayers()];
}

/// <summary>Checks the computer players that are made by hand.</summary>
public sealed class PlayersCheck : ContentCheck
{
    protected override string FileName => "Assets/Players.json";

    protected override void Check()
    {
        var players = Content.Read<PlayersSettingsData>(FileName).Players;
        RequireUnique(players.Select(player => player.BaseCountry));

        foreach (var player in players)
        {
            RequireCountry(player.Key, player.BaseCountry);
            Require(
                player.Key == CountryKeys.AIPlayerOf(player.BaseCountry),
                player.Key,
                $"has to be '{CountryKeys.AIPlayerOf(player.BaseCountry)}'");
            foreach (var colony in player.ColonizedCountries)
                RequireCountry(player.Key, colony);
        }
    }
}
