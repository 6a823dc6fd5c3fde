using Game.Configuration;
using Newtonsoft.Json;

namespace Game.World.Countries;

/// <summary>All traits that countries can have.</summary>
public sealed class CountriesLabelsSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<CountryLabelData> Labels { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate => Labels is { Count: > 0 };
}
