using Game.Configuration;

namespace Game.Events.Story;

/// <summary>The dated events.</summary>
public interface ITimedEventsDataService : IRemoteDataManager
{
    List<TimedEvent> GetAllEvents();

    TimedEvent? GetTimedEvent(string key);

    /// <summary>The event of that day; the hour doesn't matter.</summary>
    TimedEvent? GetTimedEvent(DateTime date);

    bool GetIsCycle();

    int GetDefaultCycleDays();
}
