namespace Game.Influence;

/// <summary>Lets people rise against the owner of their country.</summary>
public interface IWorldRevoltManager
{
    event Action<CountryRevoltResultData>? OnRevoltedInCountry;

    void AddCountryRevoltData(CountryRevoltData revolt);

    void RemoveCountryRevoltData(CountryRevoltData revolt);
}
