using Foundation.Values;
using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Events.Story;

/// <summary>The dated events.</summary>
public sealed class TimedEventData : IRemoteConfigsData
{
    public int Version { get; set; }

    /// <summary>When all events have happened, they start again.</summary>
    public bool EnableCycling { get; set; } = true;

    /// <summary>Days between two events from then on.</summary>
    public int DefaultCycleDays { get; set; } = 180;

    public List<TimedEvent> TimedEvents { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate => TimedEvents is { Count: > 0 };
}

/// <summary>Something that happens on a day of the game's calendar.</summary>
public sealed class TimedEvent
{
    public string Key { get; set; } = "";

    [JsonIgnore]
    public Picture? Icon { get; set; }

    public DateTime TriggerDate { get; set; }
    public EventIncome Income { get; set; } = new();
}

/// <summary>What a dated event gives or takes.</summary>
public sealed class EventIncome
{
    /// <summary>Money: no event gives or takes more, whatever its data say.</summary>
    public const float MostMoney = 20000;

    /// <summary>What the day gives, or takes if it is negative.</summary>
    public float MoneyEffect { get; set; }

    /// <summary>The same, within its bounds.</summary>
    [JsonIgnore]
    public float Money => Math.Clamp(MoneyEffect, -MostMoney, MostMoney);

    /// <summary>Empty when the event is about money only.</summary>
    public string ResourceKey { get; set; } = "";

    public float ResourceEffect { get; set; }

    /// <summary>Whole units of the resource, if the event is about one.</summary>
    [JsonIgnore]
    public int Resource => ResourceKey.Length > 0 ? (int)ResourceEffect : 0;
}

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

/// <inheritdoc cref="ITimedEventsDataService"/>
public sealed class TimedEventsDataService : BaseRemoteDataManager<TimedEventData>, ITimedEventsDataService
{
    public override string GetSaveFileName() => "TimedEvents.json";

    public List<TimedEvent> GetAllEvents() => [.. CurrentSettingsData.TimedEvents];

    public TimedEvent? GetTimedEvent(string key) => CurrentSettingsData.TimedEvents.Find(happening => happening.Key == key);

    public TimedEvent? GetTimedEvent(DateTime date) =>
        CurrentSettingsData.TimedEvents.Find(happening => happening.TriggerDate.Date == date.Date);

    public bool GetIsCycle() => CurrentSettingsData.EnableCycling;

    public int GetDefaultCycleDays() => CurrentSettingsData.DefaultCycleDays;

    public override void CheckAndUpdatedSettingsData()
    {
        foreach (var happening in CurrentSettingsData.TimedEvents)
            happening.Icon = Pictures.Get(happening.Key, "timed_event");
    }
}
