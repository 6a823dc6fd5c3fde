/*
 * Gives read access to the quest presets, as concrete QuestData objects.
 */
using Game.Configuration;

namespace Game.Events.Quests;

/// <summary>The catalogue of quests.</summary>
public interface IQuestsDataManager : IRemoteDataManager
{
    IReadOnlyList<QuestData> GetAllQuestsPresetsData();
}
