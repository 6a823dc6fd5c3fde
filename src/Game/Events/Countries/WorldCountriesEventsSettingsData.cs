using Foundation.Values;
using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Events.Countries;

/// <summary>What countries ask money for, when and how much. Ranges go from X to Y.</summary>
public sealed class WorldCountriesEventsSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<WorldCountryEventInfo> Events { get; set; } = [];

    /// <summary>Seconds until the next request.</summary>
    public Vector2Simplified RangeTimeToStartEvent { get; set; }

    /// <summary>Seconds at the start of a world in which nobody asks.</summary>
    public float DelayTimePerStartGameToActiveEventTimer { get; set; }

    public Vector2Simplified RangePriceCalculationMultiplierDependingOnProfitPerMinute { get; set; }

    [JsonIgnore]
    public bool IsValidate =>
        Events is { Count: > 0 } && IsRange(RangeTimeToStartEvent) && IsRange(RangePriceCalculationMultiplierDependingOnProfitPerMinute);

    private static bool IsRange(Vector2Simplified range) => range.X > 0 && range.X < range.Y;
}
