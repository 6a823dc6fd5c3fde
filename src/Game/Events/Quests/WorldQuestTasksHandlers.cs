using Foundation.Services;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.Events.Quests;

/// <summary>Decides whether tasks of one kind are done.</summary>
public interface IWorldQuestTasksHandler
{
    /// <summary>A task was checked, whether its result has changed or not.</summary>
    event Action<WorldQuestTaskData>? OnUpdatedQuestTask;

    /// <summary>Begins anew, without tasks.</summary>
    void Init();

    /// <summary>Checks the task at once, and again after every relevant change.</summary>
    void AddQuestTask(WorldQuestTaskData task);

    bool IsQuestTaskCanProcessed(WorldQuestTaskData task);
}

/// <summary>Countries to hold: done while the player at this computer owns them.</summary>
public sealed partial class WorldColonizedCountriesTasksHandler : BaseDisposableEventSubscriber, IWorldQuestTasksHandler, IInitializable
{
    private readonly List<WorldQuestTaskData> _tasks = [];

    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldPlayersManager _players;

    public event Action<WorldQuestTaskData>? OnUpdatedQuestTask;

    public void Initialize() => EnsureSubscribed();

    public void Init() => _tasks.Clear();

    public void AddQuestTask(WorldQuestTaskData task)
    {
        _tasks.Add(task);
        if (_countries.GetCountryData(TargetOf(task)) is { } country)
            Judge(task, country.CurrentOwnerPlayerKey == _players.GetMyPlayerData().Key);
    }

    public bool IsQuestTaskCanProcessed(WorldQuestTaskData task) => task.Task is IColonizeCountryQuestTaskData;

    protected override void SubscribeToEvents()
    {
        _countries.OnPlayerColonizedCountry += JudgeTaken;
        _countries.OnPlayerLostCountry += JudgeLost;
    }

    protected override void UnsubscribeFromEvents()
    {
        _countries.OnPlayerColonizedCountry -= JudgeTaken;
        _countries.OnPlayerLostCountry -= JudgeLost;
    }

    private static string TargetOf(WorldQuestTaskData task) => ((IColonizeCountryQuestTaskData)task.Task).TargetCountryKey;

    // The event comes a frame late: the country may be lost again by now.
    private void JudgeTaken(PlayerCountryData country, PlayerData loser, PlayerData owner)
    {
        if (owner == _players.GetMyPlayerData())
            JudgeAll(country, country.CurrentOwnerPlayerKey == owner.Key);
    }

    // The event comes before the change of the owner, so the country still names the player.
    private void JudgeLost(PlayerData loser, PlayerCountryData country)
    {
        if (loser == _players.GetMyPlayerData())
            JudgeAll(country, isDone: false);
    }

    private void JudgeAll(PlayerCountryData country, bool isDone)
    {
        foreach (var task in _tasks)
            if (TargetOf(task) == country.Key)
                Judge(task, isDone);
    }

    private void Judge(WorldQuestTaskData task, bool isDone)
    {
        task.IsCompleted = isDone;
        OnUpdatedQuestTask.Tell(task);
    }
}
