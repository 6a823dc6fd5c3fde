namespace Game.World.Players;

/// <summary>Knows the computer players that are made by hand.</summary>
public interface IPlayersDataManager
{
    void Init();

    IPlayerPresetData? GetPlayer(string key);

    List<IPlayerPresetData> GetAllPlayers();
}
