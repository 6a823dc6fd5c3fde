/*
 * Adds the key of the country to own to a quest task.
 */
namespace Game.Events.Quests;

/// <inheritdoc cref="IColonizeCountryQuestTaskData"/>
public sealed class ColonizeCountryQuestTaskData : BaseQuestTaskData, IColonizeCountryQuestTaskData
{
    public string TargetCountryKey { get; set; } = "";
}
