namespace Game.World.Statistics;

/// <inheritdoc cref="IWorldStatisticsManager"/>
public sealed class WorldStatisticsManager : IWorldStatisticsManager
{
    private IReadOnlyList<BaseWorldStatisticsHandler> _statisticsHandlers = [];

    public void Construct(IReadOnlyList<BaseWorldStatisticsHandler> statisticsHandlers) => _statisticsHandlers = statisticsHandlers;

    public void Init()
    {
        foreach (var handler in _statisticsHandlers)
            handler.Init();
    }

    public T? GetStatisticsHandler<T>() where T : class => _statisticsHandlers.OfType<T>().FirstOrDefault();
}
