using Foundation.Services;
using Game.World.Players;
using Game.World.Records;

namespace Game.World.Statistics;

/// <summary>Counts what the player does.</summary>
public interface IWorldStatisticsManager
{
    void Init();

    /// <returns>None when nothing of this kind is counted.</returns>
    T? GetStatisticsHandler<T>() where T : class;
}

/// <inheritdoc cref="IWorldStatisticsManager"/>
public sealed partial class WorldStatisticsManager : IWorldStatisticsManager
{
    [Service] private IReadOnlyList<BaseWorldStatisticsHandler> _statisticsHandlers;

    public void Init()
    {
        // Only from here on: what a new world begins with, such as the first temple at home, isn't the player's work.
        foreach (var handler in _statisticsHandlers)
        {
            handler.EnsureSubscribed();
            handler.Init();
        }
    }

    public T? GetStatisticsHandler<T>() where T : class => _statisticsHandlers.OfType<T>().FirstOrDefault();
}

/// <summary>Counts one side of the player's game.</summary>
public abstract partial class BaseWorldStatisticsHandler : BaseDisposableEventSubscriber
{
    [Service] protected IWorldPlayersManager Players { get; private set; }

    protected PlayerData MyPlayer => Players.GetMyPlayerData();

    protected PlayerStatisticsData Statistics => MyPlayer.Statistics ??= new PlayerStatisticsData();

    public virtual void Init() { }

    protected bool IsMe(string? playerKey) => playerKey == MyPlayer.Key;
}
