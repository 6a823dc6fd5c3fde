namespace Game.Events.Quests;

/// <summary>One thing to do for a quest.</summary>
public interface IQuestTaskData
{
    string Key { get; }
    string Name { get; }
    string Description { get; }
}
