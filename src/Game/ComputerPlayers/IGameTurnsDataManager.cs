using Game.Configuration;

namespace Game.ComputerPlayers;

/// <summary>The settings of the computer countries' turns.</summary>
public interface IGameTurnsDataManager : IRemoteDataManager
{
    GameTurnsSettingsData GetSettingsData();
}
