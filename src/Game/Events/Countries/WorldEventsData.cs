using Game.Session;
using Game.World.Records;

namespace Game.Events.Countries;

/// <summary>The events of a world.</summary>
public sealed class WorldEventsData : ISavedRecord<WorldEventsData>
{
    public WorldCountriesEventsData? WorldCountriesEvents { get; set; }

    public WorldEventsData Copy() => new() { WorldCountriesEvents = WorldCountriesEvents?.Copy() };
}

/// <summary>Which country asks the player for money now, and when the next one will.</summary>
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

/// <summary>A country that asks the player for money.</summary>
public sealed class WorldCountryEventData : ISavedRecord<WorldCountryEventData>
{
    public string EventKey { get; set; } = "";

    /// <summary>The country that asks.</summary>
    public string CountryOwnerKey { get; set; } = "";

    /// <summary>The player who owns it.</summary>
    public string PlayerOwnerKey { get; set; } = "";

    public float RewardRelations { get; set; }
    public float PriceForResolved { get; set; }
    public float PriceCalculationMultiplierDependingOnProfitPerMinute { get; set; }
    public TimerTimeData TimerToStartEvent { get; set; }
    public bool IsCompleted { get; set; }
    public bool IsResolved { get; set; }

    public bool IsValid() =>
        !string.IsNullOrEmpty(EventKey) && !string.IsNullOrEmpty(CountryOwnerKey) && !string.IsNullOrEmpty(PlayerOwnerKey);

    public WorldCountryEventData Copy() => (WorldCountryEventData)MemberwiseClone();
}
