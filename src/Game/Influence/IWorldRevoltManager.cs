namespace Game.Influence;

/// <summary>Lets people rise against the owner of their country.</summary>
public interface IWorldRevoltManager
{
    event Action<CountryRevoltResultData>? OnRevoltedInCountry;

    /// <summary>Whether a player can let the people of a country rise now.</summary>
    /// <param name="revoltSourceKey">What gives him the right to; null asks for the right that comes from nothing else.</param>
    bool ContainRevolt(string countryKey, string revoltOwnerKey, string? revoltSourceKey);

    void AddCountryRevoltData(CountryRevoltData revolt);

    void RemoveCountryRevoltData(CountryRevoltData revolt);
}

/// <summary>Who may start a revolt where, and why.</summary>
public sealed class CountryRevoltData
{
    public string CountryKey { get; set; } = "";
    public string RevoltOwnerKey { get; set; } = "";
    public string RevoltSourceKey { get; set; } = "";
    public float RevoltChanceValue { get; set; }
}

/// <summary>How a revolt ended.</summary>
public sealed record CountryRevoltResultData(string CountryKey, string RevoltOwnerKey, string RevoltSourceKey, bool IsSuccessfully);
