using Game.World.Effects;

namespace Game.Events.Quests;

/// <summary>A quest: its tasks, and the bonus while they are fulfilled.</summary>
public interface IQuestData
{
    string Key { get; }
    string Name { get; }
    IReadOnlyList<IQuestTaskData> Tasks { get; }
    IReadOnlyList<IEffectData> RewardEffects { get; }
    string Description { get; }
}

/// <inheritdoc cref="IQuestData"/>
public sealed class QuestData : IQuestData
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public List<IQuestTaskData> Tasks { get; set; } = [];
    public List<IEffectData> RewardEffects { get; set; } = [];
    public string Description { get; set; } = "";

    IReadOnlyList<IQuestTaskData> IQuestData.Tasks => Tasks;
    IReadOnlyList<IEffectData> IQuestData.RewardEffects => RewardEffects;
}

/// <summary>One thing to do for a quest.</summary>
public interface IQuestTaskData
{
    string Key { get; }
    string Name { get; }
    string Description { get; }
}

/// <inheritdoc cref="IQuestTaskData"/>
public abstract class BaseQuestTaskData : IQuestTaskData
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
}

/// <summary>Done while the player owns the country.</summary>
public interface IColonizeCountryQuestTaskData : IQuestTaskData
{
    string TargetCountryKey { get; }
}

/// <inheritdoc cref="IColonizeCountryQuestTaskData"/>
public sealed class ColonizeCountryQuestTaskData : BaseQuestTaskData, IColonizeCountryQuestTaskData
{
    public string TargetCountryKey { get; set; } = "";
}
