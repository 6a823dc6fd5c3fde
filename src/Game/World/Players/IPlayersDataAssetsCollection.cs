namespace Game.World.Players;

/// <summary>Holds the computer players that ship with the game.</summary>
public interface IPlayersDataAssetsCollection
{
    IReadOnlyList<PlayerPresetSettingsData> GetAllPlayers();
}
