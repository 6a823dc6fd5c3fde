using Foundation.Services;
using Game.World.Records;

namespace Game.World.Players;

/// <summary>Knows the players of the world.</summary>
public interface IWorldPlayersManager
{
    /// <summary>The player's countries or money have changed.</summary>
    event Action<PlayerData>? OnUpdatedPlayer;

    void UpdatePlayerData(PlayerData player);

    PlayerData? GetPlayerData(string? playerKey);

    /// <summary>The player at this computer. Null only without a world.</summary>
    PlayerData GetMyPlayerData();

    /// <summary>The main player first. The list is the caller's own.</summary>
    List<PlayerData> GetAllPlayersData();

    /// <summary>Whether the player owns a country.</summary>
    bool PlayerIsAlive(string playerKey);

    /// <inheritdoc cref="PlayerIsAlive(string)"/>
    bool PlayerIsAlive(PlayerData player);
}

/// <inheritdoc cref="IWorldPlayersManager"/>
public sealed partial class WorldPlayersManager : IWorldPlayersManager
{
    [Service] private IWorldDataManager _worldData;

    public event Action<PlayerData>? OnUpdatedPlayer;

    public PlayerData? GetPlayerData(string? playerKey) => _worldData.GetCurrentWorldData()?.GetPlayer(playerKey);

    public PlayerData GetMyPlayerData() => _worldData.GetCurrentWorldData()?.Player
        ?? throw new InvalidOperationException("No world is loaded: make or load one first.");

    public List<PlayerData> GetAllPlayersData() => _worldData.GetCurrentWorldData()?.GetAllPlayers() ?? [];

    public bool PlayerIsAlive(string playerKey) => GetPlayerData(playerKey) is { } player && PlayerIsAlive(player);

    public bool PlayerIsAlive(PlayerData player) =>
        player.ColonizedCountriesKeys.Count > 0
        || _worldData.GetCurrentWorldData()?.GetCountry(player.BaseCountryKey)?.CurrentOwnerPlayerKey == player.Key;

    public void UpdatePlayerData(PlayerData player) => OnUpdatedPlayer.Tell(player);
}
