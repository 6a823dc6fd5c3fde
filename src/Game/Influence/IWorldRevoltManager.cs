namespace Game.Influence;

/// <summary>Lets people rise against the owner of their country.</summary>
public interface IWorldRevoltManager
{
    /// <summary>Also tells of those that failed. The country changes hands right after it.</summary>
    event Action<CountryRevoltResultData>? OnRevoltedInCountry;

    /// <summary>Whether a player can let the people of a country rise now.</summary>
    /// <param name="revoltSourceKey">The key of the sphere that gives him the right to; null asks for any.</param>
    bool ContainRevolt(string countryKey, string revoltOwnerKey, string? revoltSourceKey);

    /// <inheritdoc cref="ContainRevolt(string, string, string?)"/>
    CountryRevoltData? GetCountryRevoltData(string countryKey, string revoltOwnerKey, string? revoltSourceKey);

    /// <returns>None, and nothing has happened, when he has no right to.</returns>
    CountryRevoltResultData? TryCountryRevolt(string countryKey, string revoltOwnerKey, string revoltSourceKey);

    void AddCountryRevoltData(CountryRevoltData revolt);

    void RemoveCountryRevoltData(CountryRevoltData revolt);
}

/// <summary>Who may start a revolt where, and why.</summary>
public sealed class CountryRevoltData
{
    public string CountryKey { get; set; } = "";
    public string RevoltOwnerKey { get; set; } = "";
    public string RevoltSourceKey { get; set; } = "";

    /// <summary>From 0 to 1, before anything makes it better.</summary>
    public float RevoltChanceValue { get; set; }
}

/// <summary>How a revolt ended.</summary>
public sealed record CountryRevoltResultData(string CountryKey, string RevoltOwnerKey, string RevoltSourceKey, bool IsSuccessfully);
