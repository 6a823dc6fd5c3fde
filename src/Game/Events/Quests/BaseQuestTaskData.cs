/*
 * Holds the key and texts common to quest tasks, empty by default.
 */
namespace Game.Events.Quests;

/// <inheritdoc cref="IQuestTaskData"/>
public abstract class BaseQuestTaskData : IQuestTaskData
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
}
