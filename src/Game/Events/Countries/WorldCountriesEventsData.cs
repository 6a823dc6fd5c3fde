using Game.Session;
using Game.World.Records;

namespace Game.Events.Countries;

/// <summary>Who asks the player for money, and when the next one will.</summary>
public sealed class WorldCountriesEventsData : ISavedRecord<WorldCountriesEventsData>
{
    public WorldCountryEventData? LastCompletedEventData { get; set; }
    public WorldCountryEventData? CurrentStartedEvent { get; set; }
    public TimerTimeData TimerToStartEvent { get; set; }

    public WorldCountriesEventsData Copy() => new()
    {
        LastCompletedEventData = LastCompletedEventData?.Copy(),
        CurrentStartedEvent = CurrentStartedEvent?.Copy(),
        TimerToStartEvent = TimerToStartEvent,
    };
}
