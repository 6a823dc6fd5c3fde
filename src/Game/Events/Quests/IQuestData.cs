using Game.World.Effects;

namespace Game.Events.Quests;

/// <summary>A quest: what to do, and what it brings while it is done.</summary>
public interface IQuestData
{
    string Key { get; }
    string Name { get; }
    IReadOnlyList<IQuestTaskData> Tasks { get; }
    IReadOnlyList<IEffectData> RewardEffects { get; }
    string Description { get; }
}
