using Foundation.Values;
using Newtonsoft.Json;

namespace Game.World.Countries;

/// <inheritdoc cref="ICountryLabelData"/>
public sealed class CountryLabelData : ICountryLabelData
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";

    [JsonIgnore]
    public Picture? Icon { get; set; }

    public string Description { get; set; } = "";
}
