namespace Game.World.Statistics;

/// <summary>Counts what the player does.</summary>
public interface IWorldStatisticsManager
{
    void Init();

    /// <returns>None when nothing of this kind is counted.</returns>
    T? GetStatisticsHandler<T>() where T : class;
}
