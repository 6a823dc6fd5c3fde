using Game.World.Records;

namespace Game.World.Players;

/// <summary>Ranks the players by the power of their armies.</summary>
public interface IWorldPlayersRatingService
{
    event Action? OnRankUpdated;

    /// <returns>From 1; 0 for somebody who doesn't exist.</returns>
    int GetPlayerRatingPlace(string playerKey);

    /// <inheritdoc cref="GetPlayerRatingPlace(string)"/>
    int GetPlayerRatingPlace(PlayerData? player);

    int GetPlayerPower(PlayerData? player);

    int GetAllRatingPlayersCount();

    /// <summary>Ranks everyone who is alive now, again and again.</summary>
    void Init();
}
