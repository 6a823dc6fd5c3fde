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
