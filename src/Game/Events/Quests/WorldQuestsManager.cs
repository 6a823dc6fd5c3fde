/*
 * Builds the player's quests from the catalogue and rewards them while they are fulfilled. Init
 * hands each task to the first handler that accepts it; handlers report every check to Judge,
 * which works out the state of the whole quest and raises the events. WorldQuestsHandler listens
 * to these and switches the reward effects on or off. Both classes have to be subscribed through
 * Initialize before Init runs, because quests that are already fulfilled complete during Init.
 */
using Foundation.Services;
using Game.Configuration.Keys;
using Game.World.Effects;
using Game.World.Players;

namespace Game.Events.Quests;

/// <summary>The quests of the player at this computer. They aren't saved: their state follows from the world.</summary>
public interface IWorldQuestsManager
{
    /// <summary>One of its tasks was checked, whether its result has changed or not.</summary>
    event Action<IWorldQuestData>? OnUpdatedQuest;

    /// <summary>All of its tasks are fulfilled. Also raised for fulfilled quests at the start of a session.</summary>
    event Action<IWorldQuestData>? OnCompletedQuest;

    /// <summary>It was completed, and something of it was lost.</summary>
    event Action<IWorldQuestData>? OnRestoredQuest;

    event Action<IWorldQuestData, IWorldQuestTaskData>? OnUpdatedQuestTask;

    void Init();

    /// <summary>In the order of the catalogue, as a new list.</summary>
    List<IWorldQuestData> GetAllQuests();
}

/// <inheritdoc cref="IWorldQuestsManager"/>
public sealed partial class WorldQuestsManager : BaseDisposableEventSubscriber, IWorldQuestsManager, IInitializable
{
    /// <summary>
    /// Keeps the order of insertion, which gives GetAllQuests the order of the catalogue.
    /// </summary>
    private readonly OrderedDictionary<string, WorldQuestData> _quests = [];
    /// <summary>
    /// Tasks are told apart by instance, as WorldQuestTaskData defines no equality of its own.
    /// </summary>
    private readonly Dictionary<WorldQuestTaskData, WorldQuestData> _questOfTask = [];

    [Service] private IQuestsDataManager _catalogue;
    [Service] private IReadOnlyList<IWorldQuestTasksHandler> _handlers;

    public event Action<IWorldQuestData>? OnUpdatedQuest;
    public event Action<IWorldQuestData>? OnCompletedQuest;
    public event Action<IWorldQuestData>? OnRestoredQuest;
    public event Action<IWorldQuestData, IWorldQuestTaskData>? OnUpdatedQuestTask;

    public void Initialize() => EnsureSubscribed();

    public void Init()
    {
        _quests.Clear();
        _questOfTask.Clear();
        foreach (var handler in _handlers)
            handler.Init();

        foreach (var preset in _catalogue.GetAllQuestsPresetsData())
        {
            var quest = new WorldQuestData(preset);
            // If two presets share a key, the first one wins and the tasks of the second are never
            // handed out.
            if (_quests.TryAdd(preset.Key, quest))
                AddTasks(quest);
        }
    }

    public List<IWorldQuestData> GetAllQuests() => [.. _quests.Values];

    protected override void SubscribeToEvents()
    {
        foreach (var handler in _handlers)
            handler.OnUpdatedQuestTask += Judge;
    }

    protected override void UnsubscribeFromEvents()
    {
        foreach (var handler in _handlers)
            handler.OnUpdatedQuestTask -= Judge;
    }

    private void AddTasks(WorldQuestData quest)
    {
        // The map is filled before any task is handed over, since a handler may check a task
        // inside AddQuestTask and Judge ignores tasks it can't find here.
        foreach (var task in quest.Tasks)
            _questOfTask[task] = quest;

        // A task that no handler accepts stays undone, which keeps its quest from completing.
        foreach (var task in quest.Tasks)
            _handlers.FirstOrDefault(handler => handler.IsQuestTaskCanProcessed(task))?.AddQuestTask(task);
    }

    private void Judge(WorldQuestTaskData task)
    {
        if (!_questOfTask.TryGetValue(task, out var quest))
            return;

        // With two tasks already fulfilled at the start, the first check still finds the second
        // undone; the second check completes the quest.
        var isCompleted = quest.Tasks.All(each => each.IsCompleted);
        // Telling only real changes keeps a reward from being activated again by each further
        // check.
        if (isCompleted != quest.IsCompleted)
        {
            quest.IsCompleted = isCompleted;
            (isCompleted ? OnCompletedQuest : OnRestoredQuest).Tell(quest);
        }

        OnUpdatedQuest.Tell(quest);
        OnUpdatedQuestTask.Tell(quest, task);
    }
}

/// <summary>Gives the player the bonuses of completed quests, as long as they are completed.</summary>
public sealed partial class WorldQuestsHandler : BaseDisposableEventSubscriber, IInitializable
{
    [Service] private IWorldQuestsManager _quests;
    [Service] private IWorldEffectsManager _effects;
    [Service] private IWorldPlayersManager _players;

    public void Initialize() => EnsureSubscribed();

    protected override void SubscribeToEvents()
    {
        _quests.OnCompletedQuest += Reward;
        _quests.OnRestoredQuest += TakeBack;
    }

    protected override void UnsubscribeFromEvents()
    {
        _quests.OnCompletedQuest -= Reward;
        _quests.OnRestoredQuest -= TakeBack;
    }

    private void Reward(IWorldQuestData quest)
    {
        foreach (var effect in EffectsOf(quest))
            _effects.ActivateEffect(effect);
    }

    private void TakeBack(IWorldQuestData quest)
    {
        foreach (var effect in EffectsOf(quest))
            _effects.DeactivateEffect(effect);
    }

    /// <summary>
    /// Rewards of other types than EffectData are skipped. The query runs anew for each call, but
    /// passes on the same effect objects.
    /// </summary>
    private IEnumerable<EffectSendData> EffectsOf(IWorldQuestData quest) =>
        quest.RewardEffects
            .OfType<EffectData>()
            .Select(effect => new EffectSendData(_players.GetMyPlayerData().Key, EffectKeys.QuestsSource, effect));
}
