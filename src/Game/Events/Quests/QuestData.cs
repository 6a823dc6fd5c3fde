using Game.World.Effects;

namespace Game.Events.Quests;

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
