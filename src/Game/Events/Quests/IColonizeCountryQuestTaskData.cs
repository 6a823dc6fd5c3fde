namespace Game.Events.Quests;

/// <summary>Done while the player owns the country.</summary>
public interface IColonizeCountryQuestTaskData : IQuestTaskData
{
    string TargetCountryKey { get; }
}
