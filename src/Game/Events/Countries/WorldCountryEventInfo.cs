using Foundation.Values;
using Newtonsoft.Json;

namespace Game.Events.Countries;

/// <summary>A request for money that a country can make.</summary>
public interface IWorldCountryEventInfo
{
    string Key { get; }
    string Name { get; }

    /// <summary>The only country that makes it; empty when others can, too.</summary>
    string CountryOwnerKey { get; }

    IReadOnlyList<string> TargetCountriesTags { get; }
    Picture? Image { get; }
    float RewardRelations { get; }
    string Description { get; }
}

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
