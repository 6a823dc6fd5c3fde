using Foundation.Values;
using Newtonsoft.Json;

namespace Game.Events.Countries;

/// <inheritdoc cref="IWorldCountryEventInfo"/>
public sealed class WorldCountryEventInfo : IWorldCountryEventInfo
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public string CountryOwnerKey { get; set; } = "";
    public List<string> TargetCountriesTags { get; set; } = [];

    [JsonIgnore]
    public Picture? Image { get; set; }

    public float RewardRelations { get; set; }
    public string Description { get; set; } = "";

    IReadOnlyList<string> IWorldCountryEventInfo.TargetCountriesTags => TargetCountriesTags;
}
