namespace Game.Economy.Trading;

/// <summary>The player's trade with other countries.</summary>
public interface IWorldTradingsMissionsManager
{
    event Action<TradingMissionData>? OnCompletedMission;
}
