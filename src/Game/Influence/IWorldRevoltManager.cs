namespace Game.Influence;

/// <summary>Lets people rise against the owner of their country.</summary>
public interface IWorldRevoltManager
{
    event Action<CountryRevoltResultData>? OnRevoltedInCountry;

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
