using Game.World.Effects;

namespace Game.Events.Quests;

/// <summary>A quest of the player, and how far he has come with it.</summary>
public interface IWorldQuestData : IQuestData
{
    new IReadOnlyList<IWorldQuestTaskData> Tasks { get; }

    /// <summary>Whether all of its tasks are fulfilled now. A lost country has to be taken again.</summary>
    bool IsCompleted { get; }
}

/// <summary>A task of the player, and whether it is done.</summary>
public interface IWorldQuestTaskData
{
    IQuestTaskData Task { get; }

    bool IsCompleted { get; }
}

/// <inheritdoc cref="IWorldQuestData"/>
public sealed class WorldQuestData(IQuestData preset) : IWorldQuestData
{
    public string Key => preset.Key;
    public string Name => preset.Name;
    public string Description => preset.Description;
    public IReadOnlyList<IEffectData> RewardEffects => preset.RewardEffects;
    public IReadOnlyList<WorldQuestTaskData> Tasks { get; } = [.. preset.Tasks.Select(task => new WorldQuestTaskData(task))];
    public bool IsCompleted { get; set; }

    IReadOnlyList<IWorldQuestTaskData> IWorldQuestData.Tasks => Tasks;
    IReadOnlyList<IQuestTaskData> IQuestData.Tasks => preset.Tasks;
}

/// <inheritdoc cref="IWorldQuestTaskData"/>
public sealed class WorldQuestTaskData(IQuestTaskData task) : IWorldQuestTaskData
{
    public IQuestTaskData Task => task;
    public bool IsCompleted { get; set; }
}
