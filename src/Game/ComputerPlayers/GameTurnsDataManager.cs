using Game.Configuration;

namespace Game.ComputerPlayers;

/// <inheritdoc cref="IGameTurnsDataManager"/>
public sealed class GameTurnsDataManager : BaseRemoteDataManager<GameTurnsSettingsData>, IGameTurnsDataManager
{
    public override string GetSaveFileName() => "AiCountriesTurnsSettings.json";

    public GameTurnsSettingsData GetSettingsData() => CurrentSettingsData;

    public override void CheckAndUpdatedSettingsData() { }
}
