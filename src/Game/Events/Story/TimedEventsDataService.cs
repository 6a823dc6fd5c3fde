using Game.Configuration;

namespace Game.Events.Story;

/// <inheritdoc cref="ITimedEventsDataService"/>
public sealed class TimedEventsDataService : BaseRemoteDataManager<TimedEventData>, ITimedEventsDataService
{
    public override string GetSaveFileName() => "TimedEvents.json";

    public List<TimedEvent> GetAllEvents() => [.. CurrentSettingsData.TimedEvents];

    public TimedEvent? GetTimedEvent(string key) => CurrentSettingsData.TimedEvents.Find(happening => happening.Key == key);

    public TimedEvent? GetTimedEvent(DateTime date) => CurrentSettingsData.TimedEvents.Find(happening => happening.TriggerDate.Date == date.Date);

    public bool GetIsCycle() => CurrentSettingsData.EnableCycling;

    public int GetDefaultCycleDays() => CurrentSettingsData.DefaultCycleDays;

    public override void CheckAndUpdatedSettingsData()
    {
        foreach (var happening in CurrentSettingsData.TimedEvents)
            happening.Icon = Pictures.Get(happening.Key, "timed_event");
    }
}
