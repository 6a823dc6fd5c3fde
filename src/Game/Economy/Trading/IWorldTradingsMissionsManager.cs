namespace Game.Economy.Trading;

/// <summary>The player's trade with other countries.</summary>
public interface IWorldTradingsMissionsManager
{
    event Action<TradingMissionData>? OnCompletedMission;

    /// <summary>A mission was begun, has ended or is no longer on offer.</summary>
    event Action<TradingMissionData>? OnChangedStateMission;

    event Action? OnChangedCountPlayerTradingFleets;

    /// <summary>There is a new mission.</summary>
    event Action? OnNeedToUpdateView;

    /// <summary>Whether the player has the fleets and resources that one of the missions on offer needs.</summary>
    bool IsPlayerHasMissionThatHeCanStart { get; }

    int GetAllCountFleets();

    /// <summary>Those on a mission.</summary>
    int GetCountUsedFleets();

    int GetCountFreeFleets();

    void Init();

    /// <param name="seconds">Game time since the last call.</param>
    void UpdateMissionsProgress(float seconds);

    /// <inheritdoc cref="UpdateMissionsProgress"/>
    void UpdateMissionRefreshStatus(float seconds);
}
