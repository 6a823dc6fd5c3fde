using Foundation.Values;
using Newtonsoft.Json;

namespace Game.Events.Story;

/// <summary>Something that happens on a day of the game's calendar.</summary>
public sealed class TimedEvent
{
    public string Key { get; set; } = "";

    [JsonIgnore]
    public Picture? Icon { get; set; }

    public DateTime TriggerDate { get; set; }
    public EventIncome Income { get; set; } = new();
}
