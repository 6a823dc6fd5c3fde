using Foundation.Services;
using Game.World.Players;
using Game.World.Records;

namespace Game.World.Statistics;

/// <summary>Counts one side of the player's game.</summary>
public abstract class BaseWorldStatisticsHandler : BaseDisposableEventSubscriber, IInitializable
{
    protected IWorldPlayersManager Players { get; private set; } = null!;

    protected PlayerData MyPlayer => Players.GetMyPlayerData();

    protected PlayerStatisticsData Statistics => MyPlayer.Statistics ??= new PlayerStatisticsData();

    public void Construct(IWorldPlayersManager players) => Players = players;

    public void Initialize() => EnsureSubscribed();

    public virtual void Init() { }

    protected bool IsMe(string? playerKey) => playerKey == MyPlayer.Key;
}
