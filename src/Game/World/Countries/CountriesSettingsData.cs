using Game.Configuration;
using Newtonsoft.Json;

namespace Game.World.Countries;

/// <summary>The catalogue of all countries that can be played.</summary>
public sealed class CountriesSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<CountrySettingsData> Countries { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate => Countries is { Count: > 0 };
}
