namespace Game.Economy.Trading;

/// <summary>The player's trade with other countries.</summary>
public interface IWorldTradingsMissionsManager
{
    event Action<TradingMissionData>? OnCompletedMission;

    void Init();

    /// <param name="seconds">Game time since the last call.</param>
    void UpdateMissionsProgress(float seconds);

    /// <inheritdoc cref="UpdateMissionsProgress"/>
    void UpdateMissionRefreshStatus(float seconds);
}
