using Game.World.Records;

namespace Game.World.Players;

/// <summary>Knows the players of the world.</summary>
public interface IWorldPlayersManager
{
    /// <summary>The player's countries or money have changed.</summary>
    event Action<PlayerData>? OnUpdatedPlayer;

    PlayerData? GetPlayerData(string? playerKey);

    /// <summary>The player at this computer. There is none only while there is no world.</summary>
    PlayerData GetMyPlayerData();

    /// <summary>The main player first. The list is the caller's own.</summary>
    List<PlayerData> GetAllPlayersData();

    /// <summary>Whether the player owns a country.</summary>
    bool PlayerIsAlive(string playerKey);

    /// <inheritdoc cref="PlayerIsAlive(string)"/>
    bool PlayerIsAlive(PlayerData player);
}
