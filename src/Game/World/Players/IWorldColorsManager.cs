using Foundation.Values;
using Game.World.Records;

namespace Game.World.Players;

/// <summary>Gives every player a colour.</summary>
public interface IWorldColorsManager
{
    event Action<PlayerData, PlayerColorData>? OnUpdatedPlayerColor;

    void Init();

    void SetPlayerColor(string playerKey, PlayerColorData color);

    void SetPlayerColor(string playerKey, string colorHex);

    void SetPlayerColor(PlayerData? player, PlayerColorData color);

    /// <returns>None when the game has no colours.</returns>
    PlayerColorData? GetNewPlayerColorFromStack();

    /// <summary>All colours in a new random order. Nothing is kept.</summary>
    WorldPlayersColorsData GenerateWorldPlayersColorsStack();

    bool IsPlayerHasColor(string playerKey);

    List<Colour> GetAllColors();
}
