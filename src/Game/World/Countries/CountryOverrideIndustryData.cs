using Foundation.Values;

namespace Game.World.Countries;

/// <summary>The industry that makes a resource in one country: its own name and picture.</summary>
public sealed class CountryOverrideIndustryData
{
    /// <summary>A key such as "steel_industry"; the text stands under it.</summary>
    public string IndustryName { get; set; } = "";

    public string ResourceKey { get; set; } = "";
    public Picture? IndustryImage { get; set; }
}
